#pragma once

#include "velmora/platform/experiments/ITestSerializer.h"

namespace velmora::Experiments {

// Stores the tests in the preferences, and optionally also through a second serializer, for example in the cloud.
// Unreadable data is dropped.
class DefaultSerializer : public ITestSerializer {
public:
	explicit DefaultSerializer(std::shared_ptr<ITestSerializer> remoteTestSerializer = {})
		: remoteTestSerializer(std::move(remoteTestSerializer)) {}

	void Save(const std::vector<ABTestTest>& tests) override;
	std::vector<ABTestTest> Load() override;
	void Clear() override;

private:
	const std::shared_ptr<ITestSerializer> remoteTestSerializer;
};

// A hash that does not depend on the order of the tests. It is stored on devices, so the algorithm must never change.
std::int32_t CalculateTestsHash(std::vector<ABTestTest> tests);

} // namespace velmora::Experiments
