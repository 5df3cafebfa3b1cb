#pragma once

#include "engine/scene/Component.h"
#include "engine/ui/PointerHandler.h"

// What a player can press or choose. It looks the same in every state: colours and motion belong to the game.
class Control : public Component, public IPointerHandler {
public:
	// Off: presses still end here, but do nothing.
	bool interactable() const { return interactable_; }
	void SetInteractable(bool interactable) { interactable_ = interactable; }
	// Whether a press does something now: its own switch, and those of all groups around it.
	bool isUsable() const;

	void List(Members& m) override;

private:
	bool interactable_ = true;
};
