#pragma once

#include "game/ui/widgets/AsyncImage.h"
#include "velmora/engine/text/Label.h"

namespace critters {

// One flying icon of a reward, with a label for its amount.
class RewardImage : public Component {
public:
	Ref<AsyncImage> image;
	Ref<Object> labelHolder;
	Ref<Label> label;

	void SetSpriteHandler(std::shared_ptr<IAsyncSpriteProvider> sprite);
	// An amount of 1 is not shown.
	void SetAmount(std::int64_t amount);

	void List(Members& m) override;
};

} // namespace critters
