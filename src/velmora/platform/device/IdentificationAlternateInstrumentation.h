/*
 * Holds two identification implementations and the counters that receive the results of comparing
 * them. Both setters must be called before CheckFieldMismatch; calling one again replaces the
 * implementation it set.
 */
#pragma once

#include <memory>

namespace velmora {

class ICounter;
class IPlatformIdentification;
class IPlatformTelemetry;

// Compares two implementations of IPlatformIdentification, and counts the fields that differ as telemetry.
class IdentificationAlternateInstrumentation {
public:
	explicit IdentificationAlternateInstrumentation(IPlatformTelemetry& telemetry);

	void SetOriginal(std::shared_ptr<IPlatformIdentification> identification) { original = std::move(identification); }
	void SetAlternate(std::shared_ptr<IPlatformIdentification> identification) {
		alternate = std::move(identification);
	}
	void CheckFieldMismatch() const;

private:
	const std::shared_ptr<ICounter> comparisonCounter;
	const std::shared_ptr<ICounter> mismatchingFieldCounter;
	// Both are null until set, and shared ownership keeps them alive for later checks.
	std::shared_ptr<IPlatformIdentification> original;
	std::shared_ptr<IPlatformIdentification> alternate;
};

} // namespace velmora
