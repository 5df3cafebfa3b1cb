/*
 * Metadata counts as loaded only with at least one language and a version that is not blank.
 */
#include "velmora/platform/localization/languages/DataHolder.h"

#include "velmora/base/text/Text.h"

namespace velmora::LocalizationInternal {

bool DataHolder::HasMetaData() const { return !metaDataLanguageInfos.empty() && !IsBlank(metaDataVersion); }

} // namespace velmora::LocalizationInternal
