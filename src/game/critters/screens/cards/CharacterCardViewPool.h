#pragma once

#include "engine/scene/ObjectPool.h"
#include "engine/scene/Ref.h"

#include <cstdint>

class CharacterCardView;
class Template;

// Keeps the views of critter cards for reuse, since grids show them by the hundred. Views are made on demand, outlive
// the screens that borrowed them, and are destroyed with the pool.
class CharacterCardViewPool final : public Owned, public IDisposable {
public:
	CharacterCardViewPool();

	CharacterCardView& Get();
	// Throws InvalidOperationException for a view that is in the pool already.
	void Release(CharacterCardView& view);
	void Dispose() override;

private:
	Object& MakeView();

	const std::shared_ptr<ObjectPool> viewPool;
	std::shared_ptr<const Template> cardTemplate;
	std::uint16_t count = 0;
	bool disposed = false;
};
