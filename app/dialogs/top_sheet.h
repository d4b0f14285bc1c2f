#pragma once

class OpenPage;

const OpenPage *topSheet(); // null: none is open
