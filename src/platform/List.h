// A chain of nodes that live inside other objects and leave the chain when they end.
#pragma once

#include "platform/Log.h"

namespace platform {

/// `Tag` lets one object stand in several chains.
template <class Tag>
class ListNode
{
public:
    ListNode() = default;
    ListNode(ListNode const&) = delete;
    ListNode& operator=(ListNode const&) = delete;
    ~ListNode() { Unlink(); }

    bool IsLinked() const { return next != this; }

    void Unlink()
    {
        previous->next = next;
        next->previous = previous;
        previous = next = this;
    }

    void PushBack(ListNode& node)
    {
        node.Unlink();
        node.previous = previous;
        node.next = this;
        previous->next = &node;
        previous = &node;
    }

    /// Takes over all nodes of another chain, behind its own.
    void Append(ListNode& other)
    {
        while (other.IsLinked())
            PushBack(*other.next);
    }

    ListNode* First() { return IsLinked() ? next : nullptr; }

private:
    ListNode* previous = this;
    ListNode* next = this;
};

/// Calls `call` once for each node, though any of them may come or go meanwhile. An error of one is logged.
template <class Tag, class Call>
void ForEachNode(ListNode<Tag>& chain, Call call)
{
    ListNode<Tag> open;
    open.Append(chain);
    while (auto* node = open.First())
    {
        chain.PushBack(*node);
        try
        {
            call(*node);
        }
        catch (...)
        {
            LogException(std::current_exception());
        }
    }
}

}
