#pragma once

#include <memory>

namespace critters {

// Copies into an existing object, so that others who hold the target see the new content. Either pointer may be null.
class ObjectCopyHelper {
public:
	template<class T>
	static void CopyOrClone(std::shared_ptr<T>& target, const std::shared_ptr<T>& source) {
		if (source && target)
			target->CopyFrom(*source);
		else
			target = source ? source->Clone() : nullptr;
	}
};

} // namespace critters
