// Values by name that change how one object looks, or all of them.
#pragma once

#include "platform/graphics/Color.h"

namespace platform {

/// Models know `glow`, the colour of what shines; `tint`, which multiplies; `flash`, which covers as far as its alpha says;
/// `stains`, which covers so much of it in spots; `edge`, which its outline shows as far as its alpha says; `silhouette`, in which it shows through what hides it.
class PropertyBlock
{
public:
    void Set(std::string_view name, Color const& value) { values.insert_or_assign(std::string(name), value); }
    void Set(std::string_view name, float value) { Set(name, Color(value)); }
    void Clear(std::string_view name);
    void Clear() { values.clear(); }

    /// Null if it was not set.
    Color const* Find(std::string_view name) const;

    /// For all objects that don't say otherwise.
    static PropertyBlock& Global();

private:
    std::map<std::string, Color, std::less<>> values;
};

}
