// A list that opens to choose one of several texts.
#pragma once

#include "platform/Event.h"
#include "platform/ui/Selectable.h"
#include "platform/ui/Text.h"

namespace platform {

class Dropdown : public Selectable, public ClickHandler
{
public:
    Dropdown() : Selectable({480, 88}) {}

    Event<int> onValueChanged;
    Ref<Text> caption;               ///< shows what is chosen

    std::vector<std::string> const& Options() const { return options; }
    void SetOptions(std::vector<std::string> wanted);

    int Value() const { return value; }
    /// Tells those who listen, if it changes anything.
    void SetValue(int wanted);
    void SetValueWithoutNotify(int wanted);

    void Open();
    void Close();
    bool IsOpen() const { return bool(list); }

    void OnPointerClick(PointerEvent& event) override;

protected:
    void MakeLook() override;
    void OnDisable() override;

private:
    void Show();
    void AddRows(SceneObject& content);

    std::vector<std::string> options;
    int value = 0;
    Ref<SceneObject> list;

    FIELDS_AFTER(Selectable, Dropdown, options, value, caption)
};

}
