#pragma once

#include "clientgui/lists/ZCPVControlLista.h"
#include "clientgui/runner/VistaDelDia.h"
#include "devgui/shell/RecibeCodigos.h"

#include <QPersistentModelIndex>

#include <memory>

class EdicionFicha;
class QAbstractItemView;
class QMouseEvent;
class ZCRegistro;

/// What both grids have in common: people write into their cells. The row under edit is a copy of its record, which is
/// stored as a whole.
///
/// Every way out of a cell leads through DejaCelda: Tab, Return, a click, a command, the end of the window. What was
/// typed becomes a value of the copy; then the column's handlers are asked, and see it; then the row is stored, if it
/// is left as well; and only then a command begins. Whoever says no keeps cursor and text, and nothing is stored.
class ZCPVControlCeldas : public ZCPVControlLista, public VistaDeRejilla, public VistaDelDia, public RecibeCodigos
{
    Q_OBJECT
public:
    ZCPVControlCeldas(Tipo tipo, QWidget* padre);
    ~ZCPVControlCeldas() override;

    void Refrescar() override;
    bool EmpiezaHoy() override;
    ZCFicha* GetFichaEnEdicion() override;
    bool EstaEditando() const override;
    bool HaCambiadoFila() const override;
    bool SeEscribe() const override;
    /// False when it stays under edit; the user knows why.
    bool AceptaEdicion() override;
    void DiQueFaltaEnFila() override;
    /// The next code begins a row, but goes over one that is not known there, or that people have clicked. What else
    /// cannot be taken is told, and taken back.
    void PreparaCodigo() override;
    bool EsperaCodigo() const override;
    /// A row that cannot be stored does not keep the window open: the user may drop it.
    bool PreguntaSiCierra(RespuestasAlCerrar&) override;
    /// Drops the row, unless a handler says no.
    virtual void CancelaEdicion() = 0;

    // For the cells
    /// Raises an event of an editor for its column; false when a handler says no.
    bool AvisaEventoDeEditor(QWidget* editor, QEvent*);
    /// Somebody has changed the value in it.
    void AvisaValorDeEditor(QWidget* editor);

public slots:
    /// Without a form for it, a new record is written in its row.
    bool onFormularioAlta() override;
    bool onFormularioModificacion() override;
    bool onFormularioBaja() override;
    void onActionRun(QAction*) override;

protected:
    /// The table in whose cells people write, for good.
    void VigilaCeldas(QAbstractItemView*);
    /// An editor has opened; its name is the column's.
    void EditorAbierto(QWidget* editor, const QModelIndex& celda);
    /// The record of the form around may hold sums of the list.
    void RefrescaForma();
    /// The table's own filter has put itself before ours, as it does whenever it writes a value.
    void VigilaEditor();
    /// Of the row under edit; null when none is open.
    QWidget* GetEditor() const;
    /// Somebody is typing into a new row, or about to: he does not want another one yet.
    bool SeEscribeNueva() const;
    /// Where one was open last.
    int GetColumnaDelEditor() const { return m_columna; }
    /// False: the editor stays open, with what was typed.
    bool DejaCelda(Qt::FocusReason);
    /// An event of the row; false when a handler says no.
    bool Emite(EMISignalEventoConnect);
    /// The row is not left. Nobody is asked again until the event loop gets its turn, and then people are back.
    void Rechaza(int columna);
    bool TerminaFilas() override;
    void keyPressEvent(QKeyEvent*) override;
    bool eventFilter(QObject*, QEvent*) override;

    // What a grid gives
    /// Whether a command stands in the menu of a cell's editor.
    virtual bool EsDeMenuDeCelda(QAction*) const { return false; }
    /// People are leaving a cell, and the row has changed since they came.
    virtual void FilaCambiada(const ZCRegistro& /*antes*/) {}
    virtual void AltaEnLinea() = 0;
    /// The column in which people begin to write a row.
    virtual int GetPrimeraEditable(int fila) const = 0;
    virtual void ModificaEnLinea() {}
    /// Stores the row, whose editor has been written, and raises its events. It stays under edit when that fails.
    virtual bool GuardaFila() = 0;
    /// The first column with a link that must not stay empty; -1 without one.
    virtual int GetSinElegir() const { return -1; }
    virtual void SueltaEdicion() = 0;
    /// To the cell where the row under edit has to be mended, when events are at rest; -1: to where people were.
    virtual void VuelveAEditar(int columna) = 0;
    /// A cell may have opened a view of its own, in which people have typed; false when they stay there.
    virtual bool PuedeIrseVistaAbierta() { return true; }
    /// The keyboard has gone to another widget, and the row is stored.
    virtual void TrasDejarla(QWidget* /*antes*/) {}

    const std::unique_ptr<EdicionFicha> m_edicion;
    bool m_cerrando = false; ///< the row is on its way out, and handlers are at work
    bool m_soltando = false; ///< the user has pressed Escape
    bool m_pideOtra = false; ///< a new row, meanwhile; until one opens

private:
    bool FiltraEditor(QEvent*);
    bool FiltraSalida(const QFocusEvent&, bool deMarco);
    bool FiltraTecla(QKeyEvent*);
    /// Takes back what was typed in the cell.
    void DeshaceCelda();
    bool FiltraTabla(QEvent*);
    /// A click on another row stores the one under edit first: meanwhile Qt gives none to cells that cannot be written.
    /// False when nobody else is to get it.
    bool DejaFilaPor(const QMouseEvent& clic);
    /// Keys for the table itself. Whoever adds rows goes on with a letter or digit, until he goes to another one, and a
    /// second Return does nothing. True when the table is not to get them.
    bool FiltraLetra(QKeyEvent*);
    bool EmpiezaFilaCon(const QKeyEvent& letra);
    /// Where people stand: the first one of a new row, or one that they have clicked.
    bool EsCeldaParaCodigo() const;
    void FocoCambiado(QWidget* antes, QWidget* ahora);
    /// A cancel button of a form around: who presses it does not want the row.
    bool EsSalidaDeAlguien(QWidget*) const;

    QPointer<QAbstractItemView> m_celdas;
    QPointer<QWidget> m_editor;
    QPointer<QWidget> m_aviso;     ///< at a cell that was left
    QPersistentModelIndex m_celda; ///< its
    int m_columna = 0;
    ZCIdentificadorPrimario m_idColumna;
    QPointer<ZCFicha> m_escrita;            ///< there
    std::unique_ptr<ZCRegistro> m_alEntrar; ///< as it was when the editor opened
    bool m_dejada = false;                  ///< its handlers have let people go
    bool m_rechazada = false;               ///< until the event loop gets its turn
    bool m_ratonPerdido = false;            ///< a click that nobody gets
    bool m_ordenDeCelda = false;            ///< a command for the row under edit
    bool m_anade = false;                   ///< a new row has been begun here
    bool m_elegida = false;                 ///< people have gone to another one since, to write there or to search
    bool m_retorno = false;                 ///< the last key, and it has stored a row
};
