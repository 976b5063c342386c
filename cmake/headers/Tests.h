#pragma once

#include "Game.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
