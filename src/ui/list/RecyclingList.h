// A long list or grid. It has only as many cells as can be seen, and gives them other rows while it is scrolled.
#pragma once

#include "platform/content/Tween.h"
#include "platform/ui/CanvasGroup.h"
#include "platform/ui/ScrollRect.h"
#include "ui/list/ListCell.h"

namespace ziz {

ENUM(ListAxis, Horizontal, Vertical)
ENUM(ListPlace, First, Center, Last)

class RecyclingList : public ScrollRect
{
public:
    ListAxis axis = ListAxis::Vertical;
    int lanes = 1;                     ///< cells side by side; 0 takes as many as fit
    glm::vec2 spacing{0};
    float margin = 0;                  ///< before the first cell and behind the last
    bool endless = false;              ///< the first row follows the last

    /// Cells are copies of `PATH.tree`. Those that stretch in it share the view. `prepare` gets each new cell once:
    /// there is the place to listen to its buttons.
    template <std::derived_from<AnyListCell> Cell>
    void SetCells(std::string_view path, std::function<void(Cell&)> prepare = {});

    /// For cells that are a ListCell<Row>. The list stays where it was scrolled to, as far as the new rows reach.
    template <class Row>
    void SetRows(std::vector<Row> rows);

    int RowCount() const { return count; }
    /// Those that show a row now, in its order.
    std::vector<AnyListCell*> Cells() const;

    void ScrollTo(int index, ListPlace place = ListPlace::First);
    /// Glides there, unless the player takes hold of the list.
    Tween ScrollTo(int index, ListPlace place, float seconds, Ease ease = Ease::OutQuad);

    void OnBeginDrag(PointerEvent& event) override;

protected:
    void MakeLook() override;
    void PrepareContent() override;
    void OnLateUpdate() override;

private:
    using PrepareCell = std::function<void(AnyListCell& cell)>;
    using ShowRow = std::function<Task<>(AnyListCell& cell, int index)>;

    /// How cells lie in the content. A line is what comes into view at once: a row of cells, if the list is vertical.
    struct Grid
    {
        glm::vec2 cell{0}, step{1};
        int lanes = 1, lines = 0, seenLines = 0;
        float side = 0;                ///< from the edge to the first lane
        float length = 0;

        bool operator==(Grid const&) const = default;
    };

    void UseCells(std::string_view path, ComponentType const& type, PrepareCell prepare);
    void UseRows(int rowCount, ShowRow show);

    Grid Measure() const;
    void Arrange();
    void Resize();
    void ShowBar();
    void AddCell();
    /// None hides it.
    void Show(AnyListCell& cell, std::optional<int> place);
    void Put(AnyListCell& cell) const;

    int Along() const { return axis == ListAxis::Vertical; }
    float ViewLength() const { return View().Size()[Along()]; }
    float Scrolled() const;
    void SetScrolled(float distance);
    float WayTo(int index, ListPlace place) const;

    Ref<SceneObject> original;
    PrepareCell prepareCell;
    ShowRow showRow;
    int count = 0;
    bool isNew = true;                 ///< its first rows come with a motion
    std::vector<Ref<AnyListCell>> cells;     ///< place n belongs to cell n % size
    Grid grid;
    Tween gliding;
    Ref<CanvasGroup> bar;              ///< seen while the list moves, and a little longer
    double movedAt = 0;

    FIELDS_AFTER(ScrollRect, RecyclingList, axis, lanes, spacing, margin, endless)
};

template <std::derived_from<AnyListCell> Cell>
void RecyclingList::SetCells(std::string_view path, std::function<void(Cell&)> prepare)
{
    UseCells(path, ComponentTypeOf<Cell>(), [prepare = std::move(prepare)](AnyListCell& cell) {
        if (prepare)
            prepare(static_cast<Cell&>(cell));
    });
}

template <class Row>
void RecyclingList::SetRows(std::vector<Row> rows)
{
    int const size = int(rows.size());
    UseRows(size, [rows = std::move(rows)](AnyListCell& cell, int index) {
        return dynamic_cast<ListCell<Row>&>(cell).Show(rows[size_t(index)]);
    });
}

}
