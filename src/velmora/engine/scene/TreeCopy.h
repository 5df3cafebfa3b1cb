#pragma once

#include "velmora/engine/scene/Object.h"

namespace velmora {

// Clones a tree of objects with the fields of its components. The clone is dormant: no callback has run in it.
// References into the tree are remapped to the clone, others are kept.
class TreeCopy {
public:
	static std::unique_ptr<Object> Of(const Object& source);

private:
	static std::unique_ptr<Object> CopyObject(const Object& source);
	static void CopyFields(const Object& source);
	static void Redirect(const TypeDescriptor& descriptor, void* value);
	static void Forget(const Object& source);
};

} // namespace velmora
