#pragma once

#include "api/userdata/InformationModel.h"
#include "engine/base/Task.h"

/// Where news come from. A source that fails leaves the list empty.
class BaseNewsLoader
{
public:
    virtual ~BaseNewsLoader() = default;
    virtual Task<> LoadList() = 0;

    std::vector<InformationModel> informationList;
};

/// The server's, for a player who is logged in.
class ApiNewsLoader final : public BaseNewsLoader
{
public:
    Task<> LoadList() override;
};

/// A document that anybody may fetch, for the title page.
class StaticNewsLoader final : public BaseNewsLoader
{
public:
    static constexpr const char* LIST_FILE_NAME = "android.json";
    using ListJson = InformationDocument;

    Task<> LoadList() override;

    static std::string AddressIn(std::string_view folder);
    /// Empty after any failure.
    static Task<std::string> Get(std::string address);
    /// Nothing of a document that is broken.
    static std::vector<InformationModel> Read(std::string_view document);
};
