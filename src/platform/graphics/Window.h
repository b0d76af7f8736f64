// The window, its drawing context and what its user does.
#pragma once

#include "platform/Geometry.h"
#include "platform/Input.h"

struct SDL_Window;
union SDL_Event;

namespace platform {

struct WindowOptions
{
    std::string title = "Qevarro";
    glm::ivec2 size{1280, 720};
    bool offscreen = false;      ///< draw in memory: no display is needed, no one sees it
};

/// Only one at a time. Creating it makes its OpenGL context current for this thread.
class Window
{
public:
    /// Raises an error that says what to do if there is no display.
    explicit Window(WindowOptions const& options);
    ~Window();
    Window(Window const&) = delete;

    glm::ivec2 Size() const;     ///< in pixels
    void SetSize(glm::ivec2 size);
    void Present();              ///< shows what was drawn
    void Minimize();
    /// Nothing happens if there is none.
    static void BringToFront();
    /// While it is on, the screen does not go dark though nobody touches it.
    static void SetNeverSleep(bool neverSleep);
    /// Of the first screen; 0 if it doesn't tell.
    static float DotsPerInch();

    /// What happened since the last call.
    std::vector<InputEvent> TakeEvents();

    /// Text events only come between these two. An input method opens beside `where` (pixels, y upward).
    void StartTextInput(Rect const& where);
    void StopTextInput();

    static std::string Clipboard();
    static void SetClipboard(std::string const& text);

private:
    void Close();
    void Translate(SDL_Event const& event, std::vector<InputEvent>& events);
    InputEvent FromFinger(SDL_Event const& event);
    glm::vec2 ToPixels(int x, int y) const;

    SDL_Window* window = nullptr;
    void* context = nullptr;
    std::vector<std::optional<int64_t>> fingers;    ///< by pointer number; none is free
};

}
