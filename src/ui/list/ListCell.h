// One cell of a RecyclingList. It shows one row after another.
#pragma once

#include "platform/ui/Widget.h"

namespace ziz {

/// What the list knows of its cells, whatever they show.
class AnyListCell : public Widget
{
public:
    static constexpr int None = -1;

    /// Of the row that it shows now.
    int Index() const { return index; }

private:
    friend class RecyclingList;

    int index = None;
    bool isOutdated = false;   ///< the list has got other rows since
    int place = 0;             ///< in endless lists it goes on beyond the last row
    Task<> showing;
};

template <class Row>
class ListCell : public AnyListCell
{
public:
    /// Fills in the widgets. It may wait for a picture: if the cell gets another row meanwhile, this task ends there.
    virtual Task<> Show(Row const& row) = 0;
};

}
