#pragma once

#include <QObject>

class QMdiSubWindow;
class QScriptEngine;
class QWidget;
class ZCMainWindowMapVision;
class ZCViewMapVision;

/// What scripts see of a view of the main window. It dies with the view. Where the views stand as windows, its size and
/// place are those of the window around it.
class ZMdiView : public QObject
{
    Q_OBJECT
public:
    enum ViewType {
        TypeGeneric = 0,
        TypeForm = 1,
        TypeGrid = 2,
        TypeCasillero = 3,
        TypeTree = 4,
        TypeMultiView = 5,
        TypeMultiViewTree = 6,
        TypeFormBlock = 7,
        TypeReportPreview = 8,
        TypeMultiPanel = 9,
        TypeViewFlow = 10,
        TypeListAlternator = 11,
        TypeComboView = 12,
        TypeListView = 13,
        TypeQmlList = 14,
        TypeAdvancedGrid = 15,
        TypeQmlForm = 16
    };
    Q_ENUM(ViewType)

    explicit ZMdiView(ZCViewMapVision* pView);

public slots:
    int type() const;
    QString title() const;
    void setTitle(QString szTitle);
    QString styleSheet() const;
    void setStyleSheet(QString szCssText);
    bool isVisible() const;
    bool isMaximized() const;
    bool isMinimized() const;
    void show();
    void hide();
    void showMaximized();
    void showMinimized();
    void showNormal();
    int x() const;
    int y() const;
    int width() const;
    int height() const;
    void move(int x, int y);
    void resize(int nWidth, int nHeight);
    void setFocus();
    void close();
    void lower();
    void raise();
    void repaint();
    void update();
    QObject* centralWidget() const;
    /// The run of its data view; null for a web page.
    QObject* root() const;

private:
    static ZCMainWindowMapVision* Marco();
    /// Null where the view stands without a window of its own.
    QMdiSubWindow* Ventana() const;
    QWidget* Lugar() const;

    ZCViewMapVision* m_vista;
};

/// Gives an engine the global `ZMdiView`, with the types of views.
void registerZMdiViewClass(QScriptEngine* pEngine);
