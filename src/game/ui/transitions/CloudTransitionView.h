#pragma once

#include "velmora/engine/motion/Tween.h"
#include "velmora/engine/picture/Canvas.h"
#include "velmora/engine/picture/Group.h"

namespace critters {

// A transition that covers its parent with clouds, so that the content below can be exchanged unseen.
class CloudTransitionView : public Component {
public:
	Ref<Group> cloud;
	Ref<Canvas> canvas;

	// If another fade replaces this one, onComplete is never called.
	void ShowCloud(std::function<void()> onComplete);
	void HideCloud(std::function<void()> onComplete);
	void SetCloudColor(const Color& color);
	void SetCanvasOrder(int sortingOrder);

	void List(Members& m) override;
	void OnCreated() override;

private:
	Tween cloudTween;
};

} // namespace critters
