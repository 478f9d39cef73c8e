#pragma once

#include "devgui/editors/Edicion.h"
#include "devgui/process/ZCInstruccionesTreeView.h"

#include <QPersistentModelIndex>
#include <QPointer>
#include <QWidget>

#include <array>

class QBoxLayout;
class QLabel;
class QSpacerItem;
class ZCComboPropiedad;
class ZCEditBrowserComandos;
class ZCFrameColor;
class ZCMapDelegate;
class ZCMapInstruccionesModel;

/// Edits one instruction: its command, and below it (or beside it, in a row) an editor for each parameter. Keys only
/// move the choice of a command; it counts at Return, at Tab and when the keyboard leaves. What is typed is stored
/// before another line is shown. Editors that are made anew for the same line give the keyboard back to the parameter
/// that had it.
class ZCMapInstruccionEditor : public QWidget
{
    Q_OBJECT
public:
    explicit ZCMapInstruccionEditor(Qt::Orientation, QWidget* parent = nullptr);
    ~ZCMapInstruccionEditor() override;

    void SetModel(ZCMapInstruccionesModel*);
    /// Of the model or of a view over it. Anything but an instruction disables the panel.
    void SetCurrentModelIndex(const QModelIndex&);
    /// Stores whatever is typed.
    void GuardaTodo();
    /// Forgets the line and what is typed: it is about to be made anew.
    void Suelta();
    ZCMapObjeto* GetInstruccionActual() const;
    void SeleccionaComando(int comando);
    /// Stores what has been changed.
    void GuardaParametros(const QModelIndex&);
    /// Also sees the keys of all editors of the panel, after the panel itself.
    void SetFiltro(QObject* filtro);

public slots:
    void OnComandoSelChanged(int nIndex);
    void OnModelDataChanged(const QModelIndex& topLeft, const QModelIndex& bottomRight);
    void OnFocusChanged(QWidget* pWidgetOld, QWidget* pWidgetNew);

protected:
    bool eventFilter(QObject*, QEvent*) override;

private:
    static constexpr int NumeroParametros = 6;

    /// Where the keyboard was when its editor went.
    struct Foco
    {
        CaminoObjeto linea;
        int parametro = -1;
        int cursor = 0;
    };

    QModelIndex GetCelda(int columna) const;
    /// Not when another view has just changed the command: the editors are of other types than its parameters.
    bool EstaAlDia() const;
    void Rehace();
    void BorraParametros();
    void CreaMapeaParametros();
    void DevuelveFoco();
    void PonEtiquetas();
    void Recarga(int salvo);
    void Revierte();
    void GuardaComando();
    void GuardaParametro(int i);
    int GetEditor(const QWidget* dentro) const;
    /// The next editor; behind the last one comes the command.
    QWidget* GetSiguiente(int i, int paso) const;
    bool Tecla(QWidget*, const QEvent*);

    const Qt::Orientation m_orientacion;
    ZCComboPropiedad* m_comandos;
    ZCEditBrowserComandos* m_elegir;
    QBoxLayout* m_parametros;
    QSpacerItem* m_hueco = nullptr;
    ZCFrameColor* m_franja = nullptr;
    static QString AyudaDe(int comando);
    QLabel* m_ayuda = nullptr; ///< for some commands, and while the line has none
    QString m_sinComando;
    std::array<QLabel*, NumeroParametros> m_etiquetas{};
    std::array<QWidget*, NumeroParametros> m_editores{};
    std::array<QWidget*, NumeroParametros> m_focos{};
    ZCMapDelegate* m_delegado = nullptr;
    ZCMapInstruccionesModel* m_modelo = nullptr;
    QObject* m_filtro = nullptr;
    QPersistentModelIndex m_linea;       ///< in the first column
    QPointer<ZCMapObjeto> m_instruccion; ///< of the editors shown, and so is the command
    int m_comando = -1;
    Foco m_foco;
    bool m_ocupado = false;
};

/// Edits a line of instructions in its row.
class ZCMapInstruccionesDelegate : public DelegadoInstrucciones
{
    Q_OBJECT
public:
    using DelegadoInstrucciones::DelegadoInstrucciones;

    QWidget* createEditor(QWidget* parent, const QStyleOptionViewItem&, const QModelIndex&) const override;
    // The panel stores by itself.
    void setEditorData(QWidget*, const QModelIndex&) const override {}
    void setModelData(QWidget*, QAbstractItemModel*, const QModelIndex&) const override;
};
