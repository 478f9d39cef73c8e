#pragma once

#include <QAbstractButton>
#include <QApplication>
#include <QTimer>
#include <QtTest>

#include <functional>

/// Works with modal windows while a call waits for them: `haz` gets the one in front, again and again.
class Manos : public QObject
{
public:
    explicit Manos(const std::function<void(QWidget*)>& haz) : m_haz(haz) { Sigue(); }

    /// Clicks on the button with this text, if it can be seen and pressed.
    static bool Pulsa(QWidget* ventana, const QString& texto)
    {
        for (QAbstractButton* boton : ventana->findChildren<QAbstractButton*>())
            if (boton->text().remove('&') == texto && boton->isVisible() && boton->isEnabled()) {
                QTest::mouseClick(boton, Qt::LeftButton);
                return true;
            }
        return false;
    }
    /// That on the page in front.
    template<class T>
    static T* Visible(QWidget* ventana)
    {
        for (T* widget : ventana->findChildren<T*>())
            if (widget->isVisible())
                return widget;
        return nullptr;
    }

private:
    /// A window may open another one while `m_haz` still works with it.
    void Sigue()
    {
        QTimer::singleShot(20, this, [this] {
            Sigue();
            if (QWidget* ventana = QApplication::activeModalWidget())
                m_haz(ventana);
        });
    }

    const std::function<void(QWidget*)> m_haz;
};
