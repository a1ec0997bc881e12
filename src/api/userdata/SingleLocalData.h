#pragma once

#include "api/userdata/Row.h"
#include "api/userdata/Store.h"
#include "engine/base/Event.h"

/// A store of one record, which reads as zeros and empty texts until the server told of it.
template<class T>
class SingleLocalData
{
public:
    Event<const T&> updateSubject;

    void Update(T model)
    {
        _data = std::move(model);
        updateSubject.Publish(_data);
    }
    const T& GetData() const { return _data; }

private:
    T _data;
};
