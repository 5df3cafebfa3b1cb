#include "game/ui/rewards/RewardImage.h"

#include "game/wallet/AmountText.h"
#include "velmora/base/records/Members.h"
#include "velmora/engine/scene/Object.h"
#include "velmora/engine/scene/ReferenceDescriptor.h"

namespace critters {

void RewardImage::List(Members& m) { m("image", image)("labelHolder", labelHolder)("label", label); }

void RewardImage::SetSpriteHandler(std::shared_ptr<IAsyncSpriteProvider> sprite) {
	if (image) image->SetProvider(std::move(sprite));
}

void RewardImage::SetAmount(std::int64_t amount) {
	labelHolder->SetActive(amount > 1);
	label->SetText(ToGroupedString(amount));
}

} // namespace critters
