#pragma once

#include "velmora/engine/scene/Object.h"
#include "velmora/engine/ui/Input.h"
#include "velmora/engine/ui/PointerHandler.h"

namespace velmora {

// The input dispatcher of the interface: once per frame it hit-tests the pointer and sends press, click, drag and wheel
// events; see PointerHandler.h for who receives what. A destroyed or deactivated object receives nothing further.
class EventSystem : public Component {
public:
	// A press that moves this far is a drag. In units of the screen.
	float dragThreshold = 20;

	// To be called when a screen closes. For a moment, presses in the same place are ignored: the second tap of a
	// double tap would reach what was covered.
	void IgnoreDoubleTap();
	bool Ignores(Vector2 position) const;

	void List(Members& m) override;
	void OnUpdate() override;

protected:
	// Asked before every press, release and key, since the one before may have closed the gate.
	virtual bool acceptsInput() const { return true; }

private:
	void Down(const Input::Step& step);
	void Follow(Vector2 position);
	void Up(bool mayClick);
	void Leave();
	bool isOn(const Ref<Object>& element) const;

	Pointer pointer;
	int press = 0;
	Ref<Object> pressed; // got OnPointerDown and not yet OnPointerUp
	Ref<Object> dragged; // receives the drag if the press becomes one

	double doubleTapEnd = 0; // in game time
	bool dragging = false;
	bool inside = false;
};

} // namespace velmora
