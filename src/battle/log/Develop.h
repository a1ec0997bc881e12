#pragma once

#ifdef DEVELOP
inline constexpr bool isDevelopBuild = true;
#else
inline constexpr bool isDevelopBuild = false;
#endif

/// A statement that only builds with -DDEVELOP=ON run. Others check it and leave it out, with its arguments.
#define IN_DEVELOP(...)                                                                                                \
    do                                                                                                                 \
    {                                                                                                                  \
        if constexpr (isDevelopBuild)                                                                                  \
            __VA_ARGS__;                                                                                               \
    } while (false)
