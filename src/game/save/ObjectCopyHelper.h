#pragma once

#include <memory>

// For objects that others may hold: the one behind the target stays and takes over the source's contents. Either may be
// missing.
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
