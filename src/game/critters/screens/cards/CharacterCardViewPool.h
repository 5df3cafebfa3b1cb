#pragma once

#include "velmora/engine/scene/ObjectPool.h"
#include "velmora/engine/scene/Ref.h"

#include <cstdint>

namespace velmora {
class Template;
}

namespace critters {

class CharacterCardView;

// An object pool for the views of critter cards, since grids show hundreds of them. Views are created on demand and
// destroyed with the pool.
class CharacterCardViewPool final : public Owned, public IDisposable {
public:
	CharacterCardViewPool();

	CharacterCardView& Get();
	// Throws InvalidOperationException if the view is already in the pool.
	void Release(CharacterCardView& view);
	void Dispose() override;

private:
	Object& MakeView();

	const std::shared_ptr<ObjectPool> viewPool;
	std::shared_ptr<const Template> cardTemplate;
	std::uint16_t count = 0;
	bool disposed = false;
};

} // namespace critters
