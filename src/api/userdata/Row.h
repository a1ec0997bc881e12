#pragma once

#include "engine/base/Record.h"

#include <memory>

/// A row as the server sent it. It never changes: an update puts a new one in its place, so whoever holds a row may
/// keep it through any wait and goes on reading the values of then.
template<class T>
using Row = std::shared_ptr<const T>;

/// Lists of rows in answers and stores share their rows. No row of an answer's list is null.
template<class T>
using Rows = std::vector<Row<T>>;

template<class T>
Row<T> MakeRow(T row = {})
{
    return std::make_shared<const T>(std::move(row));
}

namespace engine
{

template<class T>
struct FieldTraits<std::shared_ptr<const T>>
{
    static FieldType Make()
    {
        return {
            .kind = FieldKind::Optional,
            .item = &FieldTypeOf<T>(),
            .count = [](const void* row) -> std::size_t { return *static_cast<const Row<T>*>(row) != nullptr; },
            .clear = [](void* row) { *static_cast<Row<T>*>(row) = Empty(); },
            .append = [](void* row) -> void*
            {
                auto made = std::make_shared<T>();
                T* const at = made.get();
                *static_cast<Row<T>*>(row) = std::move(made);
                return at;
            },
            .each =
                [](void* row, void* context, auto visit)
            {
                if (const auto& held = *static_cast<Row<T>*>(row))
                    visit(context, {}, const_cast<T*>(held.get()));
            },
        };
    }

private:
    // What a null in a list stands for.
    static const Row<T>& Empty()
    {
        static const Row<T> empty = std::make_shared<const T>();
        return empty;
    }
};

} // namespace engine
