#pragma once

#include "engine/ui/ScrollView.h"

// Makes a scroll view that was put together in code fit for a virtual grid: it adds a missing viewport or content and
// sets the anchors that the grid counts from. Views made from the grids' templates do not need it.
class VirtualScrollSetupHelper : public Component {
public:
	// False when there is no scroll view.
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
