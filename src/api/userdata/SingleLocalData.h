#pragma once

#include "api/userdata/Row.h"
#include "api/userdata/Store.h"

/// A store of one record, which reads as zeros and empty texts until the server told of it.
template<class T>
class SingleLocalData
{
public:
    void Update(T model) { _data = std::move(model); }
    const T& GetData() const { return _data; }

private:
    T _data;
};
