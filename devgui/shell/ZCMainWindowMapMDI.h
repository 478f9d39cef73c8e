#pragma once

#include "devgui/shell/ZCMainWindowMap.h"

class QComboBox;
class QFrame;
class QListWidget;
class QStackedWidget;
class QVBoxLayout;
class ZCTabWidgetWidthMenuContext;

/// A main window whose views are any widgets: as tabs, or one at a time beside a selector. The program chooses once,
/// after construction; before that there is no place for views.
class ZCMainWindowMapMDI : public ZCMainWindowMap
{
    Q_OBJECT
public:
    enum Opcion : unsigned short {
        CerrarConTecla = 0x0001, ///< Ctrl+F4
        Oeste = 0x0010,
        Sur = 0x0020, ///< with `Oeste`: east
        PestanasTriangulares = 0x0100,
        SinBotonCerrar = 0x0200
    };
    enum Selector { Desplegable = 0, Lista = 1, Iconos = 2 };

    explicit ZCMainWindowMapMDI(const QString& nombre, QWidget* pParent = nullptr,
                                Qt::WindowFlags flags = Qt::WindowFlags());
    ~ZCMainWindowMapMDI() override;

    void createTabMDI(unsigned short opciones);
    void createStackedMDI(int selector, unsigned short opciones);
    void InitShortcuts(unsigned short opciones);
    void CreateMenuLeft();

    /// Its index, or -1 when there is no place. The view is current and has the focus.
    int AddVistaMDI(QWidget* vista, const QIcon& icono, const QString& szTitulo, QString toolTip);
    void AddItemSelector(const QIcon& icono, const QString& szTitulo);
    void ModificaVistaMDI(QWidget* vista, const QIcon& icono, const QString& szTitulo);
    // Taken out, a view is the caller's.
    void RemoveVistaMDI(int nIndex);
    void RemoveVistaMDI(QWidget* vista);
    void RemoveItemSelector(int nIndex);
    /// Takes a view out and ends it, once its own code has returned.
    void DeleteVistaMDI(int nIndex);

    int GetNumeroVistasMDI() const;
    int GetCurrentIndexMDI() const;
    QWidget* GetCurrentVistaMDI() const;
    void SetCurrentVistaMDI(QWidget* vista);
    QWidget* GetVistaMDI(int nIndex) const;
    int GetIndexOfVistaMDI(QWidget* vista) const;
    bool hasFocusMDI() const;

    void setFontMDI(const QFont& font);
    void setIconSizeMDI(const QSize& size);
    void setSpacingMDI(int espacio);

    void MDICreateVistaWeb(const QUrl& url, const QString& szTitulo, bool toolbar, bool inspector);

    // For the program
    virtual void onChangedTabMDI(int nIndex);
    virtual bool onPreCloseVistaMDI(int nIndex);
    virtual void onPostCloseVistaMDI();

public slots:
    void currentChangedTabMDI(int nNewCurrentIndex);
    void nextVistaMDI();
    void prevVistaMDI();
    void closeVistaMDI();
    void closeVistaMDI(int nIndex);
    void SetCurrentIndexMDI(int nIndex);

protected:
    bool m_anadiendo = false; ///< the change of view comes from a new one
    bool m_cerrando = false;  ///< or from one that goes

private:
    void MuestraMenuMDI(int nIndex, const QPoint& lugar);
    void SetCurrentSelector(int nIndex);
    QWidget* WidgetSelector() const;

    QVBoxLayout* m_layoutCentral;
    ZCTabWidgetWidthMenuContext* m_pestanas = nullptr;
    QStackedWidget* m_pila = nullptr;
    int m_espacioLista = 0;
    QComboBox* m_desplegable = nullptr;
    QFrame* m_marcoLista = nullptr;
    QListWidget* m_lista = nullptr;
};
