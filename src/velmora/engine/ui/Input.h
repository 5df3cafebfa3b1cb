#pragma once

#include "velmora/base/Enum.h"
#include "velmora/base/Owned.h"
#include "velmora/engine/injection/ProcessWide.h"
#include "velmora/engine/math/Geometry.h"

#include <optional>
#include <string>
#include <vector>

union SDL_Event;

namespace velmora {

// The keys that mean something to the game. The phone's back key is Escape.
ENUM(Key, Escape, Enter, Backspace, Delete, Left, Right, Home, End, S, F1);

struct Touch {
	int finger = 0;
	Vector2 position;
};

// The state of touch, mouse and keyboard, in screen units. The window feeds it events, and a test calls the same
// functions; either counts until the end of the next frame. The pointer is the left mouse button or the first finger.
// Widgets get their events from EventSystem instead; this class can be polled at any time, also while the interface's
// input is blocked.
class Input : public Owned, public ProcessWide<Input> {
public:
	static std::shared_ptr<Input> MakeDefault();

	// Where the pointer went down in this frame.
	const std::optional<Vector2>& pressBegan() const { return pressBegan_; }
	Vector2 pointer() const { return pointer_; }
	// All keys read as untouched while the player types a text, also in the frame that ends it.
	bool WentDown(Key key) const { return Has(pressedKeys, key); }
	bool WentUp(Key key) const { return Has(releasedKeys, key); }
	// All fingers on the screen, the earliest first. A held mouse button is one.
	const std::vector<Touch>& touches() const { return touches_; }

	// The pointer's presses, releases and wheel turns of this frame, in their order. Presses are numbered from 1.
	struct Step {
		enum class Kind { Press, Release, Wheel } kind;
		Vector2 position;
		int press = 0;
		Vector2 notches;
	};
	const std::vector<Step>& steps() const { return steps_; }
	// The number of the press being held, or 0.
	int heldPress() const { return heldPress_; }

	// Keys and characters typed in this frame, in order, for the focused text input.
	struct Stroke {
		std::optional<Key> key;
		std::string text;
	};
	const std::vector<Stroke>& strokes() const { return strokes_; }
	void SetTyping(bool typing);

	void Press(Vector2 position, int finger = 0);
	void Move(Vector2 position, int finger = 0);
	void Release(int finger = 0);
	void TurnWheel(Vector2 notches);
	void PressKey(Key key);
	void ReleaseKey(Key key);
	void Type(std::string text);

	void Take(const SDL_Event& event);
	// Forgets what happened in the frame that ends.
	void EndFrame();

private:
	bool Has(const std::vector<Key>& keys, Key key) const;
	int FingerFor(std::int64_t device, bool isNew);

	std::vector<Touch> touches_;
	std::vector<Step> steps_;
	std::vector<Stroke> strokes_;
	std::vector<Key> pressedKeys;
	std::vector<Key> releasedKeys;
	std::vector<std::optional<std::int64_t>> devices; // SDL's id of each finger
	std::optional<Vector2> pressBegan_;
	Vector2 pointer_;
	int heldPress_ = 0;
	int pointingFinger = -1;
	int lastPress = 0;
	bool typing = false;
	bool staysTyping = false;
};

} // namespace velmora
