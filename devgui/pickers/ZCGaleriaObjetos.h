#pragma once

#include "core/model/emi.h"

#include <QWidget>

class QAbstractItemView;
class QListView;
class QModelIndex;
class QTextBrowser;
class QToolBar;
class QToolButton;
class ZCGaleriaObjetosModel;
class ZCMapCaja;
class ZCTreeView;

/// The kinds of objects that can be made in a box, in a tree, a list or as large icons, with the help page of the one
/// that is marked, or under the mouse. How it looks and what was marked last are kept in the settings.
class ZCGaleriaObjetos : public QWidget
{
    Q_OBJECT
public:
    enum EViewMode { ModoGuardado = -1, ModoArbol = 0, ModoLista, ModoIconos };

    ZCGaleriaObjetos(ZCMapCaja*, QWidget* parent, EViewMode modo = ModoGuardado);
    ~ZCGaleriaObjetos() override;

    /// The one that was marked last in a box of this type, which need not offer it; moNinguno for a group.
    EMITipoMapObjeto GetCurrentTipoMapObjeto() const;
    /// The one that is marked now, or moNinguno.
    EMITipoMapObjeto GetTipoMarcado() const;

    // The dialog connects them.
    QToolButton* m_botonCrear;
    QToolButton* m_botonCancelar;

signals:
    /// By a double click or with Return.
    void objetoNuevoGaleria(int nMapTipo);

public slots:
    void onModoArbolado() { PonModo(ModoArbol); }
    void onModoLista() { PonModo(ModoLista); }
    void onModoIconos() { PonModo(ModoIconos); }
    void onVerAyuda(bool bChecked);

protected:
    bool eventFilter(QObject*, QEvent*) override;

private:
    void LoadSettings();
    void SaveSettings() const;
    void SaveTreeState() const;
    void RestoreTreeState();
    void CreaVista(QAbstractItemView*);
    QToolBar* CreaBarra();
    void PonModo(EViewMode);
    void CambiaMarcado();
    /// The general page for moNinguno.
    void MuestraAyuda(EMITipoMapObjeto);
    QAbstractItemView* GetVista() const;
    int& GetUltimo() { return m_deDatos ? m_ultimoDatos : m_ultimoAplicacion; }

    static QList<int> m_aListExpandedNodes; ///< rows of groups, for boxes with an application

    const bool m_deDatos;
    ZCGaleriaObjetosModel* m_modelo;
    ZCTreeView* m_arbol;
    QListView* m_lista; ///< also shows the icons
    QTextBrowser* m_ayuda;
    bool m_verAyuda = true;
    int m_modo = ModoGuardado;
    int m_ultimoAplicacion = moNinguno;
    int m_ultimoDatos = moNinguno;
};
