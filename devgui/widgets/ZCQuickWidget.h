#pragma once

#include <QQuickWidget>

/// Lets the processor draw the windows and pages of this program, unless the user has chosen otherwise. To be called
/// once there is an application and before its first window: on many computers OpenGL is software, too, and costs each
/// program 50 MB and a third of its start.
void DibujaSinOpenGL();

/// Shows a QML page inside a window, also where there is no OpenGL. Pages that were written for the first version of Qt
/// Quick are read as if they were for the second.
class ZCQuickWidget : public QQuickWidget
{
    Q_OBJECT
public:
    explicit ZCQuickWidget(QWidget* parent);

    /// Makes an object visible to the page under a name.
    void setRootContextProperty(const QString& nombre, QObject* pObjeto);
    /// Loads a page. One on this machine is there when the call returns; false says that it is no good.
    bool Carga(const QUrl& url);

    /// The stored size, or that of the page when there is none.
    QSize sizeHint() const override;
    /// Whether the page is at work on a click or a key.
    bool EstaAtendiendo() const { return m_atendiendo > 0; }

    QSize m_sizeHint = {0, 0};

protected:
    bool event(QEvent*) override;

private:
    int m_atendiendo = 0;
};
