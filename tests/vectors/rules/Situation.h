#pragma once

#include "api/userdata/Row.h"
#include "api/userdata/Store.h"
#include "engine/base/Json.h"
#include "tests/vectors/Vector.h"

/// Puts a vector's tables, player and time in force while it lives.
class Situation
{
public:
    explicit Situation(const Vector& vector);
    ~Situation();

    /// Takes the player's rows of one name into their store.
    using Taker = void (*)(simdjson::dom::element rows);
    /// Adds the names that a file's vectors have of their own:
    ///     const Situation::Takers UNNAMED = {{"user_item", Situation::List<UserItem, UserItemModel>}};
    struct Takers
    {
        Takers(std::initializer_list<std::pair<const std::string_view, Taker>> takers) { All().insert(takers); }
    };

    template<class Model>
    static Model Read(simdjson::dom::element json)
    {
        Model model;
        if (const std::string fault = ReadJson(simdjson::minify(json), model); !fault.empty())
            throw Vector::Mismatch(fault);
        return model;
    }
    template<class Model>
    static Rows<Model> ReadRows(simdjson::dom::element json)
    {
        Rows<Model> rows;
        for (const simdjson::dom::element row : json.get_array())
            rows.push_back(MakeRow(Read<Model>(row)));
        return rows;
    }
    template<class TheStore, class Model>
    static void List(simdjson::dom::element json)
    {
        Store<TheStore>().Update(ReadRows<Model>(json), true);
    }
    template<class TheStore, class Model>
    static void Single(simdjson::dom::element json)
    {
        Store<TheStore>().Update(Read<Model>(json));
    }

private:
    static std::map<std::string_view, Taker>& All();
};
