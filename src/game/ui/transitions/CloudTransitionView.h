#pragma once

#include "engine/motion/Tween.h"
#include "engine/picture/Canvas.h"
#include "engine/picture/Group.h"

// Clouds that cover their parent while what lies beneath is exchanged.
class CloudTransitionView : public Component {
public:
	Ref<Group> cloud;
	Ref<Canvas> canvas;

	// A fade that a newer one replaces never calls back.
	void ShowCloud(std::function<void()> onComplete);
	void HideCloud(std::function<void()> onComplete);
	void SetCloudColor(const Color& color);
	void SetCanvasOrder(int sortingOrder);

	void List(Members& m) override;
	void OnCreated() override;

private:
	Tween cloudTween;
};
