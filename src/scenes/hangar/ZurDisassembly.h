// Taking ZURs apart: which ones the player has marked, and what becomes of them.
#pragma once

#include "data/runtime/Zur.h"
#include "platform/ui/Button.h"

namespace ziz {

class ZurDisassembly : public Component
{
public:
    /// The list shows the marks.
    Event<> onChange, onDone;

    void Begin();
    /// Nothing is marked any more.
    void End();
    bool IsOn() const { return IsActiveAndEnabled(); }

    bool IsMarked(int64_t id) const { return std::ranges::count(marked, id) > 0; }
    /// Marks it, or takes the mark back. Says why if it must stay.
    Task<> Turn(int64_t id);

private:
    void OnWake() override;
    void ShowCount();
    void Mark(int64_t id);
    Task<> Execute();

    std::vector<int64_t> marked;           ///< in the order in which they were chosen
    Ref<Button> executeButton;

    FIELDS(ZurDisassembly, executeButton)
};

}
