#pragma once

#include "support/Harness.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>

namespace support {

/// A test with a running engine and no scene. It fails if it leaves an error in the log.
class EngineTest : public testing::Test, public Harness {
protected:
    explicit EngineTest(HarnessOptions options = {}) : Harness(std::move(options)) {}
    ~EngineTest() override { EXPECT_THAT(errors, testing::IsEmpty()); }

    /// Requires that an error holding this text was logged, and forgives every such one.
    void ExpectError(const std::string& part) {
        EXPECT_THAT(errors, testing::Contains(testing::HasSubstr(part)));
        std::erase_if(errors, [&](const std::string& error) { return error.find(part) != std::string::npos; });
    }
};

} // namespace support
