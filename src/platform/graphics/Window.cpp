#include "platform/graphics/Window.h"

#include "platform/MouseKeys.h"

#include <SDL.h>

namespace platform {

static constexpr std::pair<SDL_Keycode, Key> Keys[] = {
    {SDLK_ESCAPE, Key::Escape}, {SDLK_AC_BACK, Key::Escape}, {SDLK_RETURN, Key::Enter}, {SDLK_KP_ENTER, Key::Enter},
    {SDLK_TAB, Key::Tab}, {SDLK_SPACE, Key::Space}, {SDLK_BACKSPACE, Key::Backspace}, {SDLK_DELETE, Key::Delete},
    {SDLK_LEFT, Key::Left}, {SDLK_RIGHT, Key::Right}, {SDLK_UP, Key::Up}, {SDLK_DOWN, Key::Down},
    {SDLK_HOME, Key::Home}, {SDLK_END, Key::End}, {SDLK_PAGEUP, Key::PageUp}, {SDLK_PAGEDOWN, Key::PageDown},
    {SDLK_a, Key::A}, {SDLK_c, Key::C}, {SDLK_v, Key::V}, {SDLK_x, Key::X}, {SDLK_z, Key::Z},
    {SDLK_F1, Key::F1}, {SDLK_F2, Key::F2}, {SDLK_F3, Key::F3}, {SDLK_F4, Key::F4}, {SDLK_F5, Key::F5}, {SDLK_F6, Key::F6},
    {SDLK_F7, Key::F7}, {SDLK_F8, Key::F8}, {SDLK_F9, Key::F9}, {SDLK_F10, Key::F10}, {SDLK_F11, Key::F11}, {SDLK_F12, Key::F12},
};

static Key KeyOf(SDL_Keycode code)
{
    auto const* found = std::ranges::find(Keys, code, &std::pair<SDL_Keycode, Key>::first);
    return found == std::end(Keys) ? Key::Other : found->second;
}

static std::runtime_error WindowError(std::string_view what)
{
    return std::runtime_error(fmt::format("{}: {}", what, SDL_GetError()));
}

/// SDL quietly takes a driver that shows nothing when it finds no display.
static bool IsInvisible(std::string_view driver)
{
    return driver.empty() || driver == "offscreen" || driver == "dummy" || driver == "evdev";
}

static void StartVideo(bool isOffscreen)
{
    if (isOffscreen)
        SDL_SetHintWithPriority(SDL_HINT_VIDEODRIVER, "offscreen", SDL_HINT_OVERRIDE);
    SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
    SDL_SetHint(SDL_HINT_MOUSE_TOUCH_EVENTS, "0");
    SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
    SDL_SetHint(SDL_HINT_IME_SHOW_UI, "1");
    SDL_SetHint(SDL_HINT_IME_SUPPORT_EXTENDED_TEXT, "1");

    char const* wanted = SDL_GetHint(SDL_HINT_VIDEODRIVER);
    bool const wasAsked = wanted && *wanted;
    bool const hasStarted = SDL_InitSubSystem(SDL_INIT_VIDEO) == 0;
    char const* driver = hasStarted ? SDL_GetCurrentVideoDriver() : "";
    if (wasAsked && !hasStarted)
        throw WindowError(fmt::format("The video driver \"{}\" does not start", wanted));
    if (wasAsked || !IsInvisible(driver))
        return;

    if (hasStarted)
        SDL_QuitSubSystem(SDL_INIT_VIDEO);
    throw std::runtime_error("There is no display to open a window on. Start this from a desktop, "
                             "or set SDL_VIDEODRIVER=offscreen to run without a window.");
}

static SDL_Window* NewWindow(char const* title, glm::ivec2 size)
{
    return SDL_CreateWindow(title, SDL_WINDOWPOS_CENTERED, SDL_WINDOWPOS_CENTERED, size.x, size.y,
                            SDL_WINDOW_OPENGL | SDL_WINDOW_RESIZABLE | SDL_WINDOW_ALLOW_HIGHDPI);
}

/// As wanted, or smaller in the same shape where the screen has less room.
static glm::ivec2 FitScreen(glm::ivec2 size)
{
    SDL_Rect room;
    if (IsInvisible(SDL_GetCurrentVideoDriver()) || SDL_GetDisplayUsableBounds(0, &room) != 0)
        return size;
    auto const shares = glm::vec2(room.w, room.h) / glm::vec2(size);
    return glm::vec2(size) * std::min({shares.x, shares.y, 1.0f});
}

Window::Window(WindowOptions const& options)
{
    StartVideo(options.offscreen);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DEPTH_SIZE, 24);
    SDL_GL_LoadLibrary(nullptr);    // and never unload it: what drivers keep would look like lost memory

    window = NewWindow(options.title.c_str(), FitScreen(options.size));
    context = window ? SDL_GL_CreateContext(window) : nullptr;
    if (!context)
    {
        auto const error = WindowError("The window needs OpenGL ES 3 and can't have it");
        Close();
        throw error;
    }
    SDL_GL_SetSwapInterval(1);
    SDL_StopTextInput();
}

Window::~Window()
{
    Close();
}

void Window::Close()
{
    if (context)
        SDL_GL_DeleteContext(context);
    if (window)
        SDL_DestroyWindow(window);
}

glm::ivec2 Window::Size() const
{
    glm::ivec2 size{0};
    SDL_GL_GetDrawableSize(window, &size.x, &size.y);
    return size;
}

void Window::SetSize(glm::ivec2 size)
{
    if (std::string_view(SDL_GetCurrentVideoDriver()) != "offscreen")
        return SDL_SetWindowSize(window, size.x, size.y);
    // What is drawn in memory keeps the size with which it began.
    auto* const resized = NewWindow(SDL_GetWindowTitle(window), size);
    if (!resized || SDL_GL_MakeCurrent(resized, context) != 0)
        throw WindowError("The window can't have another size");
    SDL_DestroyWindow(std::exchange(window, resized));
}

void Window::Present()
{
    SDL_GL_SwapWindow(window);
}

void Window::SetNeverSleep(bool neverSleep)
{
    neverSleep ? SDL_DisableScreenSaver() : SDL_EnableScreenSaver();
}

float Window::DotsPerInch()
{
    float dots = 0;
    return SDL_GetDisplayDPI(0, &dots, nullptr, nullptr) == 0 ? dots : 0;
}

void Window::Minimize()
{
    SDL_MinimizeWindow(window);
}

void Window::BringToFront()
{
    auto* shown = SDL_GL_GetCurrentWindow();
    if (!shown)
        return;
    if (SDL_GetWindowFlags(shown) & SDL_WINDOW_MINIMIZED)
        SDL_RestoreWindow(shown);
    SDL_RaiseWindow(shown);
}

std::vector<InputEvent> Window::TakeEvents()
{
    std::vector<InputEvent> events;
    SDL_Event event;
    while (SDL_PollEvent(&event))
        Translate(event, events);
    return events;
}

void Window::Translate(SDL_Event const& event, std::vector<InputEvent>& events)
{
    switch (event.type)
    {
        case SDL_MOUSEBUTTONDOWN:
        case SDL_MOUSEBUTTONUP:
            if (event.button.button == SDL_BUTTON_LEFT)
                events.push_back({.kind = event.type == SDL_MOUSEBUTTONDOWN ? InputKind::PointerDown : InputKind::PointerUp,
                                  .position = ToPixels(event.button.x, event.button.y)});
            else if (event.button.button == SDL_BUTTON_RIGHT)
                events.push_back({.kind = event.type == SDL_MOUSEBUTTONDOWN ? InputKind::KeyDown : InputKind::KeyUp, .key = RightMouseButton});
            return;
        case SDL_MOUSEMOTION:
            events.push_back({.kind = InputKind::PointerMove, .position = ToPixels(event.motion.x, event.motion.y)});
            return;
        case SDL_MOUSEWHEEL:
            events.push_back({.kind = InputKind::Wheel, .position = ToPixels(event.wheel.mouseX, event.wheel.mouseY),
                              .wheel = {event.wheel.preciseX, event.wheel.preciseY}});
            return;
        case SDL_FINGERDOWN:
        case SDL_FINGERMOTION:
        case SDL_FINGERUP:
            events.push_back(FromFinger(event));
            return;
        case SDL_KEYDOWN:
        case SDL_KEYUP:
            events.push_back({.kind = event.type == SDL_KEYDOWN ? InputKind::KeyDown : InputKind::KeyUp,
                              .key = KeyOf(event.key.keysym.sym),
                              .shift = (event.key.keysym.mod & KMOD_SHIFT) != 0,
                              .control = (event.key.keysym.mod & (KMOD_CTRL | KMOD_GUI)) != 0,
                              .repeated = event.key.repeat != 0});
            return;
        case SDL_TEXTINPUT:
            events.push_back({.kind = InputKind::Text, .text = event.text.text});
            return;
        case SDL_TEXTEDITING:
            events.push_back({.kind = InputKind::Composition, .text = event.edit.text, .caret = event.edit.start});
            return;
        case SDL_TEXTEDITING_EXT:
            events.push_back({.kind = InputKind::Composition, .text = event.editExt.text, .caret = event.editExt.start});
            SDL_free(event.editExt.text);
            return;
        case SDL_QUIT:
            events.push_back({.kind = InputKind::Quit});
            return;
        case SDL_WINDOWEVENT:
            if (event.window.event == SDL_WINDOWEVENT_SIZE_CHANGED)
                events.push_back({.kind = InputKind::Resize});
            else if (event.window.event == SDL_WINDOWEVENT_FOCUS_GAINED)
                events.push_back({.kind = InputKind::FocusGained});
            else if (event.window.event == SDL_WINDOWEVENT_FOCUS_LOST)
                events.push_back({.kind = InputKind::FocusLost});
            return;
    }
}

InputEvent Window::FromFinger(SDL_Event const& event)
{
    auto const& touch = event.tfinger;
    auto const kind = event.type == SDL_FINGERDOWN ? InputKind::PointerDown
                    : event.type == SDL_FINGERUP ? InputKind::PointerUp : InputKind::PointerMove;

    auto finger = std::ranges::find(fingers, std::optional<int64_t>(touch.fingerId));
    if (finger == fingers.end())
        finger = std::ranges::find(fingers, std::optional<int64_t>());
    if (finger == fingers.end())
        finger = fingers.emplace(finger);
    *finger = kind == InputKind::PointerUp ? std::nullopt : std::optional<int64_t>(touch.fingerId);

    return {.kind = kind, .pointer = int(finger - fingers.begin()),
            .position = glm::vec2(touch.x, 1 - touch.y) * glm::vec2(Size())};
}

/// From SDL's points, which count from the upper left corner and may be coarser than pixels.
glm::vec2 Window::ToPixels(int x, int y) const
{
    glm::ivec2 points{1};
    SDL_GetWindowSize(window, &points.x, &points.y);
    return glm::vec2(x + 0.5f, points.y - y - 0.5f) * glm::vec2(Size()) / glm::vec2(points);
}

void Window::StartTextInput(Rect const& where)
{
    glm::ivec2 points{1};
    SDL_GetWindowSize(window, &points.x, &points.y);
    glm::vec2 const scale = glm::vec2(points) / glm::vec2(Size());
    glm::ivec2 const size = where.Size() * scale;
    SDL_Rect const area{int(where.min.x * scale.x), points.y - int(where.max.y * scale.y), size.x, size.y};
    SDL_SetTextInputRect(&area);
    SDL_StartTextInput();
}

void Window::StopTextInput()
{
    SDL_StopTextInput();
}

std::string Window::Clipboard()
{
    std::unique_ptr<char, decltype(&SDL_free)> const text(SDL_GetClipboardText(), &SDL_free);
    return text ? text.get() : "";
}

void Window::SetClipboard(std::string const& text)
{
    SDL_SetClipboardText(text.c_str());
}

}
