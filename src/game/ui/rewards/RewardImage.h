#pragma once

#include "engine/text/Label.h"
#include "game/ui/widgets/AsyncImage.h"

// One flying icon, with a badge for its amount.
class RewardImage : public Component {
public:
	Ref<AsyncImage> image;
	Ref<Object> labelHolder;
	Ref<Label> label;

	void SetSpriteHandler(std::shared_ptr<IAsyncSpriteProvider> sprite);
	// A single unit has no badge.
	void SetAmount(std::int64_t amount);

	void List(Members& m) override;
};
