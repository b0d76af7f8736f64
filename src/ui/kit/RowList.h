// Shows one row for each of some things: `list->Show(friends, [](FriendRow& row, Friend const& one) { row.Show(one); })`.
// For more than some thirty rows there is RecyclingList.
#pragma once

#include "app/motion/Motion.h"

namespace ziz {

/// On a layout group. Its child `row` is what the rows are copies of; it is never seen itself.
template <std::derived_from<Component> Row>
class RowList : public Component
{
public:
    /// Fills the rows that are there and makes what is missing. What is left over is hidden.
    template <std::ranges::input_range Things, std::invocable<Row&, std::ranges::range_reference_t<Things>> Fill>
    void Show(Things&& things, Fill fill)
    {
        size_t count = 0;
        for (auto&& thing : things)
        {
            auto& shown = At(count++);
            fill(shown, thing);
            shown.SetActive(true);
        }
        for (size_t i = count; i < rows.size(); ++i)
            rows[i]->SetActive(false);
        size = count;
        if (std::exchange(isNew, false))
            for (size_t i = 0; i < size; ++i)
                enter(rows[i]->Object(), int(i));
    }

    /// For rows that know how to show such a thing.
    template <std::ranges::input_range Things>
    void Show(Things&& things)
    {
        Show(std::forward<Things>(things), [](Row& shown, auto&& thing) { shown.Show(thing); });
    }

    /// Gets each new row once: there is the place to listen to its buttons.
    std::function<void(Row&)> onNewRow;
    /// How the first rows come.
    void (*enter)(SceneObject& row, int index) = &Motion::EnterCell;

    /// Those that are seen.
    std::span<Ref<Row> const> Rows() const { return {rows.data(), size}; }

private:
    void OnWake() override { row->SetActive(false); }
    void OnDisable() override { isNew = true; }

    Row& At(size_t index)
    {
        if (index == rows.size())
        {
            auto& copy = Instantiate(row->Object(), &Object());
            copy.name = row->Object().name;
            rows.push_back(copy.template Get<Row>());
            if (onNewRow)
                onNewRow(*rows.back());
        }
        return *rows[index];
    }

    Ref<Row> row;
    std::vector<Ref<Row>> rows;
    size_t size = 0;
    bool isNew = true;

    FIELDS(RowList, row)
};

}
