#pragma once

#include "velmora/engine/ui/ScrollView.h"

namespace critters {

// Prepares a scroll view that was assembled in code for a virtual grid: adds a missing viewport or content and sets the
// anchors that the grid relies on. Templates such as "VirtualGridFace" do not need it.
class VirtualScrollSetupHelper : public Component {
public:
	// Returns false when there is no scroll view.
	bool ValidateAndSetup();
	void OptimizeForMobile() { Tune(0.15f, 50, "mobile"); }
	void OptimizeForDesktop() { Tune(0.135f, 30, "desktop"); }

	void OnCreated() override;
	void List(Members& m) override;

private:
	void EnsureContent();
	void EnsureViewport();
	void Tune(float decelerationRate, float scrollSensitivity, const char* device);

	bool autoSetupOnAwake = true;
	Ref<ScrollView> scrollRect;
	Ref<Rectangle> content;
	Ref<Rectangle> viewport;
};

} // namespace critters
