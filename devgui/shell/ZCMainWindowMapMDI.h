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

    explicit ZCMainWindowMapMDI(const QString& szNombre, QWidget* pParent = nullptr,
                                Qt::WindowFlags flags = Qt::WindowFlags());
    ~ZCMainWindowMapMDI() override;

    void createTabMDI(unsigned short nOpciones);
    void createStackedMDI(int nSelector, unsigned short nOpciones);
    void InitShortcuts(unsigned short nOpciones);
    void CreateMenuLeft();

    /// Its index, or -1 when there is no place. The view is current and has the focus.
    int AddVistaMDI(QWidget* pVista, const QIcon& icono, const QString& szTitulo, QString szToolTip);
    void AddItemSelector(const QIcon& icono, const QString& szTitulo);
    void ModificaVistaMDI(QWidget* pVista, const QIcon& icono, const QString& szTitulo);
    // Taken out, a view is the caller's.
    void RemoveVistaMDI(int nIndex);
    void RemoveVistaMDI(QWidget* pVista);
    void RemoveItemSelector(int nIndex);
    /// Takes a view out and ends it, once its own code has returned.
    void DeleteVistaMDI(int nIndex);

    int GetNumeroVistasMDI() const;
    int GetCurrentIndexMDI() const;
    QWidget* GetCurrentVistaMDI() const;
    void SetCurrentVistaMDI(QWidget* pVista);
    QWidget* GetVistaMDI(int nIndex) const;
    int GetIndexOfVistaMDI(QWidget* pVista) const;
    bool hasFocusMDI() const;

    void setFontMDI(const QFont& font);
    void setIconSizeMDI(const QSize& size);
    void setSpacingMDI(int nEspacio);

    void MDICreateVistaWeb(const QUrl& url, const QString& szTitulo, bool bToolbar, bool bInspector);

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
    bool m_bAnadiendo = false; ///< the change of view comes from a new one

private:
    void SetCurrentSelector(int nIndex);
    QWidget* WidgetSelector() const;

    QVBoxLayout* m_pLayoutCentral;
    ZCTabWidgetWidthMenuContext* m_pPestanas = nullptr;
    QStackedWidget* m_pPila = nullptr;
    int m_nEspacioLista = 0;
    QComboBox* m_pDesplegable = nullptr;
    QFrame* m_pMarcoLista = nullptr;
    QListWidget* m_pLista = nullptr;
};
