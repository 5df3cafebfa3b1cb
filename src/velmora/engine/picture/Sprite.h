#pragma once

#include "velmora/base/records/TypeDescriptor.h"
#include "velmora/engine/assets/Assets.h"
#include "velmora/engine/math/Geometry.h"

namespace velmora {

struct Picture;
struct SpriteSource;

// A handle to a picture, cheap to copy and shared by many images. Its texture is loaded when it is first drawn. Sizes
// are in interface units.
//
// A sprite of an atlas is named by its address, or as "atlas/drawing": "look/button-body". Templates and data write it
// as such a string.
class Sprite {
public:
	Sprite() = default;
	// For a source taken from AtlasCache.
	explicit Sprite(std::shared_ptr<SpriteSource> source) : source_(std::move(source)) {}
	// Empty, with a warning in the log, when there is none of this name. May be called from any thread.
	static Sprite Find(std::string_view address);
	// Creates a sprite at run time, such as from a download, of up to 32767 pixels a side. Its texture space is freed
	// by Release or with the last copy.
	static Sprite Of(Picture picture);
	static Sprite Of(const std::shared_ptr<const Picture>& picture);

	// False when there is none, or when it was released.
	explicit operator bool() const;
	bool operator==(const Sprite&) const = default;
	void Release();

	// Empty for sprites created by Of.
	const std::string& address() const;
	float width() const;
	float height() const;
	// Fractions of its size, from the lower left corner.
	Vector2 pivot() const;
	// The alpha hit test, at a point given in such fractions. True for a sprite without an alpha mask.
	bool IsOpaque(Vector2 share) const;

	// For the painter.
	const SpriteSource* source() const { return source_.get(); }

private:
	std::shared_ptr<SpriteSource> source_;
};

template<>
struct DescriptorOf<Sprite> {
	static const TypeDescriptor descriptor;
};

// Loading a sprite opens its atlas. The pixels are decoded only when it is drawn: most loaded sprites never are.
template<>
struct AssetLoader<Sprite> {
	static constexpr const char* kind = "sprite";
	static constexpr bool onWorker = true;
	static std::shared_ptr<const Sprite> Load(const std::string& address);
};

} // namespace velmora
