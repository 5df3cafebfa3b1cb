#pragma once

#include "engine/scene/Object.h"

// Copies a tree of objects with the fields of its components. The copy sleeps: no callback has run in it. References to
// something inside the tree lead into the copy, others stay.
class TreeCopy {
public:
	static std::unique_ptr<Object> Of(const Object& source);

private:
	static std::unique_ptr<Object> CopyObject(const Object& source);
	static void CopyFields(const Object& source);
	static void Redirect(const TypeDescriptor& descriptor, void* value);
	static void Forget(const Object& source);
};
