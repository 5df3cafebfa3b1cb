#pragma once

#include "engine/scene/Object.h"
#include "engine/ui/Input.h"
#include "engine/ui/PointerHandler.h"

// Turns the pointer into events of the interface, once a frame: see PointerHandler.h for who is told what. An object
// that was destroyed or deactivated is told nothing from then on.
class EventSystem : public Component {
public:
	// A press that moves this far is a drag. In units of the screen.
	float dragThreshold = 20;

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
	Ref<Object> pressed;  // which was told of the press and not yet of its end
	Ref<Object> dragged;  // which is told when the press becomes a drag

	bool dragging = false;
	bool inside = false;
};
