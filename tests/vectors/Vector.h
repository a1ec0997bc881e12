#pragma once

#include "core/util/Unnamed.h"

#include <map>
#include <set>
#include <simdjson.h>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

/// One example of a format: named arguments and the results that they must give. Names ending in "Hex" or "Base64" are
/// bytes in the file and decoded here; results are compared, and shown, in the form of the file.
class Vector
{
public:
    struct Mismatch : std::runtime_error
    {
        using std::runtime_error::runtime_error;
    };

    /// The function that tries the vectors of one kind. What it throws is a failure of the operation that it tries:
    /// right for a vector that expects only an error, wrong for every other one.
    using Check = void (*)(Vector&);

    /// Adds the kinds that a file tries:
    ///     const Vector::Kinds UNNAMED = {{"bundleName", BundleName}, {"scramble", Scramble}};
    struct Kinds
    {
        Kinds(std::initializer_list<std::pair<const std::string_view, Check>> kinds) { Checks().insert(kinds); }
    };

    /// Tries one vector of a file; throws with the reason when a result differs or was not compared.
    static void Try(simdjson::dom::element json, simdjson::dom::element file);

    bool Has(std::string_view name) const { return !_input[name].error(); }
    std::string Text(std::string_view name) const;
    std::int64_t Number(std::string_view name) const;
    simdjson::dom::element Input(std::string_view name) const;
    simdjson::dom::element Inputs() const { return _input; }
    /// What stands at the top of the file, for all its vectors.
    simdjson::dom::element Shared(std::string_view name) const { return _file[name]; }

    void Expect(std::string_view name, std::string_view result);
    void Expect(std::string_view name, std::int64_t result);
    void ExpectFlag(std::string_view name, bool result) { ExpectJson(name, result ? "true" : "false"); }
    void ExpectList(std::string_view name, const std::vector<int>& result);
    void ExpectList(std::string_view name, const std::vector<std::string>& result);
    /// Any value, with the keys of its objects in the file's order.
    void ExpectJson(std::string_view name, std::string_view result);

    /// An expected value of another type, for the caller to compare. It counts as compared.
    simdjson::dom::element Expected(std::string_view name);

private:
    static std::map<std::string_view, Check>& Checks();

    simdjson::dom::element _file;
    simdjson::dom::element _input;
    simdjson::dom::object _expected;
    std::set<std::string, std::less<>> _compared;
};
