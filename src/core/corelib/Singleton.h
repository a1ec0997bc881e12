#pragma once

/// One T for the whole process, made when first asked for. For the main thread.
template<class T>
class Singleton
{
public:
    static T& Instance()
    {
        static T instance;
        return instance;
    }
};
