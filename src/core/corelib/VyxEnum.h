#pragma once

namespace VyxEnum
{
/// What is done about a failed request.
enum class HttpErrorOperationType : int
{
    RETRY = 0,
    GO_TITLE = 1,
    IGNORE_ERROR = 2,
};

enum class ResourceManagerErrorType : int
{
    DOWNLOAD_ERROR = 0,
    NETWORK_NOT_CONNECTED = 1,
    HASH_ERROR = 2,
    FILE_NOT_FOUND = 3,
};

enum class HttpRequestType : int
{
    GET = 0,
    POST = 1,
};

enum class ResourceLoadType : int
{
    STREAMING = 0,
    DOWNLOAD = 1,
    MAX_NUM = 2,
};

enum class ResourceMemoryType : int
{
    LOCAL = 0,
    GLOBAL = 1,
    MAX_NUM = 2,
};
} // namespace VyxEnum
