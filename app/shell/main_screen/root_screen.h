#pragma once

// What the main screen shows while nothing is opened over it.
enum class RootScreen { dashboard, tables, kitchen, noAuthorized };

// What the till opens with. An owner's device begins with the dashboard. So does a staff device, unless all
// it may use is one screen.
RootScreen resolveRoot();
