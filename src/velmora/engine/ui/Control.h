#pragma once

#include "velmora/engine/scene/Component.h"
#include "velmora/engine/ui/PointerHandler.h"

namespace velmora {

// Base class of the interactive widgets: buttons, toggles, dropdowns and text inputs. It has no visual states: colours
// and motion belong to the game.
class Control : public Component, public IPointerHandler {
public:
	// Off: presses still end here, but do nothing.
	bool interactable() const { return interactable_; }
	void SetInteractable(bool interactable) { interactable_ = interactable; }
	// Whether a press has an effect now: it is active and interactable, and so are all groups above it.
	bool isUsable() const;

	void List(Members& m) override;

private:
	bool interactable_ = true;
};

} // namespace velmora
