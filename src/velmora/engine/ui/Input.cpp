/*
 * Collects touch, mouse and keyboard input into lists for one frame and a state that outlasts it.
 * Take translates SDL events into the same calls that can be made directly, such as Press and
 * Move, and EndFrame clears the lists. One finger at a time is the pointer: the one that went down
 * when no other was. The rest appear only in touches_.
 */
#include "velmora/engine/ui/Input.h"

#include "velmora/engine/picture/Screen.h"

#include <SDL2/SDL.h>
#include <algorithm>

namespace velmora {

namespace {

// Stands in the same table as SDL's finger ids, so a held button takes up a finger number.
constexpr std::int64_t Mouse = -1;

// Scancodes name the place of a key, so S is the same physical key on every keyboard layout. Take
// drops the keys that have no match.
std::optional<Key> KeyOf(SDL_Scancode code) {
	switch (code) {
	case SDL_SCANCODE_ESCAPE:
	case SDL_SCANCODE_AC_BACK: return Key::Escape;
	case SDL_SCANCODE_RETURN:
	case SDL_SCANCODE_KP_ENTER: return Key::Enter;
	case SDL_SCANCODE_BACKSPACE: return Key::Backspace;
	case SDL_SCANCODE_DELETE: return Key::Delete;
	case SDL_SCANCODE_LEFT: return Key::Left;
	case SDL_SCANCODE_RIGHT: return Key::Right;
	case SDL_SCANCODE_HOME: return Key::Home;
	case SDL_SCANCODE_END: return Key::End;
	case SDL_SCANCODE_S: return Key::S;
	case SDL_SCANCODE_F1: return Key::F1;
	default: return std::nullopt;
	}
}

// Mouse events are in window coordinates, which are coarser than pixels on a high-DPI display.
Vector2 MousePoint(Uint32 windowId, int x, int y) {
	int width = 0, height = 0, pixelWidth = 0, pixelHeight = 0;
	if (SDL_Window* window = SDL_GetWindowFromID(windowId)) {
		SDL_GetWindowSize(window, &width, &height);
		SDL_GL_GetDrawableSize(window, &pixelWidth, &pixelHeight);
	}
	// A window 800 wide with 1600 pixels has scale 2, so x 100 becomes pixel 200. Without a window
	// the scale is 1.
	const float scale = width > 0 ? static_cast<float>(pixelWidth) / static_cast<float>(width) : 1;
	return Screen::FromPixels({static_cast<float>(x) * scale, static_cast<float>(y) * scale});
}

Vector2 FingerPoint(const SDL_TouchFingerEvent& finger) {
	int width = 0, height = 0;
	if (SDL_Window* window = SDL_GetWindowFromID(finger.windowID)) SDL_GL_GetDrawableSize(window, &width, &height);
	// SDL gives finger positions as fractions of the window: 0.25 of 1600 pixels is pixel 400.
	return Screen::FromPixels({finger.x * static_cast<float>(width), finger.y * static_cast<float>(height)});
}

}  // namespace

std::shared_ptr<Input> Input::MakeDefault() { return Make<Input>(); }

bool Input::Has(const std::vector<Key>& keys, Key key) const {
	if (typing) return false;
	return std::find(keys.begin(), keys.end(), key) != keys.end();
}

void Input::SetTyping(bool now) {
	staysTyping = now;
	// Typing starts at once but ends only in EndFrame, so the key that ends a text is not also
	// read as a key of the game.
	typing |= now;
	// Without SDL's video subsystem only the flags change.
	if (!SDL_WasInit(SDL_INIT_VIDEO)) return;
	if (now)
		SDL_StartTextInput();
	else
		SDL_StopTextInput();
}

void Input::Press(Vector2 position, int finger) {
	if (std::any_of(touches_.begin(), touches_.end(), [=](const Touch& touch) { return touch.finger == finger; }))
		return;
	touches_.push_back({finger, position});
	// Further fingers make no press. If the first one lifts while another stays down, no new press
	// starts until all are up.
	if (touches_.size() > 1) return;
	pointingFinger = finger;
	pointer_ = position;
	pressBegan_ = position;
	// Counted up before use, which leaves 0 free to mean no press.
	heldPress_ = ++lastPress;
	steps_.push_back({Step::Kind::Press, position, heldPress_, {}});
}

void Input::Move(Vector2 position, int finger) {
	for (Touch& touch : touches_) {
		if (touch.finger == finger) touch.position = position;
	}
	// A mouse points without being pressed.
	if (finger == pointingFinger || touches_.empty()) pointer_ = position;
}

void Input::Release(int finger) {
	// A finger that is not down is ignored.
	if (std::erase_if(touches_, [=](const Touch& touch) { return touch.finger == finger; }) == 0) return;
	if (finger != pointingFinger) return;
	// Recorded before heldPress_ is cleared, so that the release carries the number of its press.
	steps_.push_back({Step::Kind::Release, pointer_, heldPress_, {}});
	heldPress_ = 0;
	pointingFinger = -1;
}

void Input::TurnWheel(Vector2 notches) { steps_.push_back({Step::Kind::Wheel, pointer_, 0, notches}); }

void Input::PressKey(Key key) {
	// One list is for polling, the other keeps the order of keys and text for the focused input.
	pressedKeys.push_back(key);
	strokes_.push_back({key, {}});
}

void Input::ReleaseKey(Key key) { releasedKeys.push_back(key); }

void Input::Type(std::string text) { strokes_.push_back({std::nullopt, std::move(text)}); }

void Input::EndFrame() {
	// Touches, the pointer and the held press stay, since a press can last many frames.
	steps_.clear();
	strokes_.clear();
	pressedKeys.clear();
	releasedKeys.clear();
	pressBegan_.reset();
	typing = staysTyping;
}

int Input::FingerFor(std::int64_t device, bool isNew) {
	auto slot = std::find(devices.begin(), devices.end(), device);
	if (slot == devices.end() && isNew) {
		// A new device takes the first free slot. With slots 0 and 2 in use it becomes finger 1.
		// Slots are emptied and never erased, which would renumber the fingers still down.
		slot = std::find(devices.begin(), devices.end(), std::nullopt);
		if (slot == devices.end()) slot = devices.insert(slot, device);
		*slot = device;
	}
	// -1 for a device that is not down, such as a mouse that moves with no button held.
	return slot == devices.end() ? -1 : static_cast<int>(slot - devices.begin());
}

void Input::Take(const SDL_Event& event) {
	const bool isFinger = event.type == SDL_FINGERDOWN || event.type == SDL_FINGERMOTION || event.type == SDL_FINGERUP;
	// On some systems the mouse reports itself as a finger too.
	if (isFinger && event.tfinger.touchId == SDL_MOUSE_TOUCHID) return;
	switch (event.type) {
	case SDL_MOUSEBUTTONDOWN:
			// Fingers report themselves; the system repeats them as a mouse.
		if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) return;
		return Press(MousePoint(event.button.windowID, event.button.x, event.button.y), FingerFor(Mouse, true));
	case SDL_MOUSEMOTION:
		if (event.motion.which == SDL_TOUCH_MOUSEID) return;
		return Move(MousePoint(event.motion.windowID, event.motion.x, event.motion.y), FingerFor(Mouse, false));
	case SDL_MOUSEBUTTONUP: {
		if (event.button.which == SDL_TOUCH_MOUSEID || event.button.button != SDL_BUTTON_LEFT) return;
		const int finger = FingerFor(Mouse, false);
		if (finger < 0) return;
		// Release records the pointer's position, so it must be brought up to date first.
		Move(MousePoint(event.button.windowID, event.button.x, event.button.y), finger);
		devices[finger].reset();
		return Release(finger);
	}
	case SDL_FINGERDOWN: return Press(FingerPoint(event.tfinger), FingerFor(event.tfinger.fingerId, true));
	case SDL_FINGERMOTION: return Move(FingerPoint(event.tfinger), FingerFor(event.tfinger.fingerId, false));
	case SDL_FINGERUP: {
		const int finger = FingerFor(event.tfinger.fingerId, false);
		if (finger < 0) return;
		Move(FingerPoint(event.tfinger), finger);
		devices[finger].reset();
		return Release(finger);
	}
	case SDL_MOUSEWHEEL: return TurnWheel({event.wheel.preciseX, event.wheel.preciseY});
	case SDL_TEXTINPUT: return Type(event.text.text);
	case SDL_KEYDOWN:
		if (const auto key = KeyOf(event.key.keysym.scancode)) {
			if (event.key.repeat == 0) return PressKey(*key);
			// A repeat is a stroke only: a held Backspace goes on deleting, while WentDown reports
			// the key once.
			strokes_.push_back({key, {}});
		}
		return;
	case SDL_KEYUP:
		if (const auto key = KeyOf(event.key.keysym.scancode)) ReleaseKey(*key);
		return;
	default: return;
	}
}

} // namespace velmora
