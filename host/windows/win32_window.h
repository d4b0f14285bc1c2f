#pragma once
#include <windows.h>

// A top-level window that fits the monitor's DPI, follows the user's light or dark theme and keeps one child
// window filling it.
class Win32Window {
public:
    Win32Window();
    virtual ~Win32Window();
    Win32Window(const Win32Window &) = delete;
    Win32Window &operator=(const Win32Window &) = delete;

    // Places the hidden window; origin and size are in units of 1/96 inch.
    bool CreateAt(const wchar_t *title, POINT origin, SIZE size);
    bool ShowNormal();
    void Destroy();

    HWND Handle() const { return m_window; }
    RECT ClientArea() const;
    void SetChildView(HWND child);
    void QuitOnDestroy(bool quit) { m_quitOnDestroy = quit; }

protected:
    virtual LRESULT HandleMessage(HWND window, UINT message, WPARAM wparam, LPARAM lparam);
    virtual bool HandleCreate() { return true; }
    virtual void HandleDestroy() {}

private:
    static LRESULT CALLBACK WindowProcedure(HWND window, UINT message, WPARAM wparam, LPARAM lparam);
    static void ApplySystemTheme(HWND window);
    void FillWithChild();

    bool m_quitOnDestroy = false;
    HWND m_window = nullptr;
    HWND m_child = nullptr;
};
