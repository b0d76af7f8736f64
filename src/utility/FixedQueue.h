// A queue that pushes out its oldest item when it is full.
#pragma once

#include "platform/Event.h"

#include <deque>

namespace Extensions {

template <class T>
class FixedQueue
{
public:
    explicit FixedQueue(size_t length = 4096) : length(std::max<size_t>(length, 1)) {}

    /// Tells which item was pushed out, before the new one is in.
    Event<T> onExtruded;

    void Enqueue(T item)
    {
        if (items.size() >= length)
            onExtruded.Send(Dequeue());
        items.push_back(std::move(item));
    }

    /// Takes out the oldest.
    T Dequeue()
    {
        if (items.empty())
            throw std::out_of_range("the queue is empty");
        T oldest = std::move(items.front());
        items.pop_front();
        return oldest;
    }

    /// All that are equal to it.
    void Remove(T const& item) { std::erase(items, item); }
    void Clear() { items.clear(); }

    size_t Length() const { return length; }
    size_t size() const { return items.size(); }
    bool empty() const { return items.empty(); }

    /// From the oldest to the newest.
    auto begin() const { return items.begin(); }
    auto end() const { return items.end(); }

private:
    size_t length;
    std::deque<T> items;
};

}
