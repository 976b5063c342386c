#pragma once

#include "foundation/Prelude.h"

namespace data {

/// Sound ids: 1-40 interface, 100-135 battle events, 201-209 abilities, 50 and 511-552 weapons and board items, 1000
/// and up music. Each plays the sound that carries its name.
ENUM(EClipType, None = 0, StandardBtn = 1, BackBtn = 10, Error = 11, ClickDeckCard = 12, ClickMergeButton = 13,
     MergeFinished = 14, SwitchMode = 15, MiniButton = 16, ChestButton = 17, LockButton = 18, Claim = 19,
     SettingOpen = 20, PopupShow = 21, BottomMainButton = 22, BottonPositive = 23, Notif = 24, ConfirmationPopup = 25,
     Cancel = 26, Toggle = 27, UpgradeCardUI = 28, CoinEarn = 29, GemEarn = 30, SpinnerRoll = 31, MedalGain = 32,
     ChestOpen = 33, ChestAvailableButton = 34, ChestRewardsShow = 35, ChestRewardsWindow = 36, ChestTimerStart = 37,
     ChestWindowOpen = 38, ClaimChest = 39, NewAnnouncement = 40, StartGame = 100, Victory = 101, Defeat = 102,
     UpgradeMainHall = 103, PlaceTurret = 110, PlaceSpice = 111, SelectItem = 112, RemoveTurret = 113, Drop = 114,
     MoveTurret = 115, UpgradeTurret = 116, EnemySpawn = 117, XpGain = 118, GetDamageMainHall = 120, TilePlace = 121,
     WaveStart = 122, UpgradeAbilityInGame = 123, CharacterAttack = 124, CharacterDie = 125, EnemyAttack = 126,
     EnemyDie = 127, WaveStartBoss = 128, Revive = 129, CastleWin = 130, CastleLose = 131, ChickenBooster = 132,
     DemolisherExplode = 133, WaveComplete = 134, WaveCompleteBoss = 135, RainBomb = 201, Shield = 202,
     ElectricalPath = 203, TroopCalls = 204, FrostFall = 205, SleepMist = 206, CombatCharge = 207, BoomBlast = 208,
     EarthAttack = 209, VulcanFire = 50, CannonFire = 511, LauncherFire = 512, MainHallFire = 513, MortarFire = 514,
     MortarExplode = 515, FrostGunFire = 516, TeslaFire = 517, Bong = 518, SpikeFire = 519, MinesExplode = 520,
     MinesFuse = 521, FlameThrowerLoop = 522, BoomerangFire = 523, WindBlowerFire = 524, SupportTurretConnection = 525,
     FireWorksFire = 526, BowlingFire = 527, LaserMissile = 550, ElectricMissile = 551, ExtraRangePlace = 552,
     Music_MainMenu = 1000, Music_Game = 1001)

} // namespace data
