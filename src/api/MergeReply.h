// A reply brings records of the player under names that mean the same in every reply. This puts them in their place.
#pragma once

#include "data/user/UserData.h"

namespace ziz {

/// What the lists of a reply hold: every record that the player has of the kind, or those that an operation has changed.
enum class Lists { Whole, Changed };

/// Then rebuilds the views of what has changed, and tells `PlayerChanges`. Members that aren't known here are the caller's.
void MergeReply(UserData& user, Type const& type, void const* reply, Lists lists = Lists::Whole);

template <class Reply>
void MergeReply(UserData& user, Reply const& reply, Lists lists = Lists::Whole)
{
    MergeReply(user, TypeOf<Reply>, &reply, lists);
}

}
