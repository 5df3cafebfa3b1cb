#pragma once

#include "engine/scene/Object.h"
#include "engine/ui/Input.h"
#include "engine/ui/PointerHandler.h"

// Turns the pointer into events of the interface, once a frame: see PointerHandler.h for who is told what. An object
// that was destroyed or deactivated is told nothing from then on. The Enter key submits the button pressed last.
class EventSystem : public Component {
public:
	// A press that moves this far is a drag. In units of the screen.
	float dragThreshold = 20;

	void List(Members& m) override;
	void OnUpdate() override;

private:
	void Down(const Input::Step& step);
	void Follow(Vector2 position);
	void Up(bool mayClick);
	void Leave();
	bool isOn(const Ref<Object>& element) const;
	void Submit();

	Pointer pointer;
	int press = 0;
	Ref<Object> pressed;  // which was told of the press and not yet of its end
	Ref<Object> dragged;  // which is told when the press becomes a drag
	Ref<Object> chosen;   // which was pressed last, and gets the Enter key
	bool dragging = false;
	bool inside = false;
};
