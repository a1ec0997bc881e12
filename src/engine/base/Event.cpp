/*
 * Keeps subscribers in a shared list, each with a flag that its Subscription clears. TellAll walks
 * the list by index and skips cleared flags; entries are dropped only after a telling, so ending a
 * subscription never shifts the list.
 */
#include "engine/base/Event.h"

#include "engine/base/Guarded.h"

namespace engine
{

struct EventBase::List
{
    struct Entry
    {
        std::shared_ptr<bool> living;
        std::shared_ptr<Subscriber> subscriber;
    };
    std::vector<Entry> entries;
    int telling = 0; // while it tells, ended subscriptions keep their places
};

EventBase::EventBase() : _list(std::make_shared<List>()) {}

std::shared_ptr<bool> EventBase::Enter(std::unique_ptr<Subscriber> subscriber)
{
    auto living = std::make_shared<bool>(true);
    _list->entries.push_back({living, std::move(subscriber)});
    return living;
}

void EventBase::TellAll(const void* what, void (*tell)(const void* what, Subscriber&)) const
{
    const auto list = _list; // a subscriber may destroy the event
    ++list->telling;
    // Whoever subscribes during this telling lies beyond the count and first hears the next one.
    const std::size_t count = list->entries.size();
    for (std::size_t i = 0; i < count; ++i)
    {
        const List::Entry entry = list->entries[i]; // and may subscribe others, which moves the list
        if (*entry.living)
            Guarded([&] { return "the subscriber " + NameOf(entry.subscriber->Type()); },
                    [&] { tell(what, *entry.subscriber); });
    }
    // A subscriber may publish again; only the outermost telling erases, because the outer loops
    // still go by index.
    if (--list->telling == 0)
        std::erase_if(list->entries, [](const List::Entry& entry) { return !*entry.living; });
}

void EventBase::RemoveAll()
{
    for (const List::Entry& entry : _list->entries)
        *entry.living = false;
}

bool EventBase::HasSubscribers() const
{
    return std::ranges::any_of(_list->entries, [](const List::Entry& entry) { return *entry.living; });
}

} // namespace engine
