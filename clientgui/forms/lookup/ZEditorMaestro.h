#pragma once

#include "basegui/editors/ZCCampoTecleado.h"
#include "core/model/ZCIdentificadorTotal.h"
#include "core/records/ZCTabladir.h"
#include "core/values/ZCDato.h"
#include "core/values/ZCIdentificadorPrimario.h"

#include <QPointer>

#include <optional>

class QTimer;
class ZCClientFicha;
class ZCEditorPopup;
class ZCFicha;
class ZCFormula;
class ZCMapObjeto;
class ZCPVControl;
class ZCProcesador;
class ZCProcesadorLista;
enum class EEscribe;

/// A line in which a record of another table is chosen: by typing the beginning of what it shows, which is completed
/// when typing pauses, by stepping with Ctrl and the arrows, or from a list of the solution that drops down. Subclasses
/// say where the chosen record is kept.
///
/// The sub-indexers of its object narrow the choice: the formulas of the active one fix the first parts of an index.
class ZEditorMaestro : public ZCCampoTecleado
{
    Q_OBJECT
    Q_PROPERTY(QString text READ text)
public:
    /// `deEnlace`: the editor of a link field, whose list drops down while somebody types, and which goes by the first
    /// active sub-indexer; the others by the last.
    ZEditorMaestro(QWidget* padre, bool deEnlace);
    ~ZEditorMaestro() override;

    void SetAutocompletar(bool);
    /// What stands in the line. Of a chosen record it is the bare value, without the format that numbers have while
    /// nobody edits them.
    QString GetTextoLlano() const;
    /// Only one record has what is shown of it. Half of it means nobody, until a pause has completed it.
    bool EsCodigo() const;
    /// Return behind all that a record shows, typed to its end: the record is taken, and whoever scans codes does not
    /// look at the list, which closes. False, with the list as it was, for anything else.
    bool TomaEntera();
    /// Shows what is chosen.
    virtual void UpdateControl();
    /// What formulas put around a number, or its decimals, may have changed.
    void RenuevaFormato();
    QString GetMotivo() const override;
    /// Who the chosen one is, when others are called the same.
    QString GetAviso() const override;
    /// Up or Down while no list is open: half a name is completed, and one that several have leads to the next of them.
    /// False when people go on to something else.
    bool FlechaEnNombre(const QKeyEvent*);
    /// True once when nobody can have read that yet.
    bool TomaSinLeer() { return std::exchange(m_sinLeer, false) && !GetAviso().isEmpty(); }
    /// Asks whether others are called like the chosen one, and tells it.
    void BuscaTocayas();
    /// What was typed while no server answered is looked up now.
    void BuscaSiFaltaba();
    /// Something above it is about to change, as the province of a town.
    void RecuerdaDonde();
    /// People have done with that: what is chosen here is emptied when its sub-indexers look elsewhere since then, and
    /// it is not there. True when it was.
    bool VaciaSiNoEsta();
    QSize sizeHint() const override;
    QSize minimumSizeHint() const override { return sizeHint(); }
    void stepBy(int pasos) override;

signals:
    void valueChanged();

public slots:
    /// Takes what was typed. A text that no record has stays, marked as wrong.
    virtual void onEditingFinished();
    void clear() override;
    void updateListDataView();
    bool hasListDataView() { return !m_idVista.IsEmpty(); }
    void showPopup();
    void hidePopup();

protected:
    /// What the object, a control or a column, says of the editor. The processor computes its formulas.
    void Configura(const ZCMapObjeto* objeto, ZCProcesador*, const ZCIdentificadorPrimario& visible);

    // What subclasses answer.
    /// Into which the record that is searched is read; null when there is no table.
    virtual ZCClientFicha* GetMaestro() = 0;
    /// The record in GetMaestro is the chosen one now; empty for none.
    virtual void Elegido() = 0;
    virtual QString GetTextoElegido();
    virtual bool BuscaTexto(const QString& texto, bool comienzo);
    virtual bool Avanza(int pasos);
    virtual void Vacia();
    /// Reads the record of a list that shows that text, else the first that begins so. False, and nothing changed,
    /// when there is none.
    bool EligeDe(const ZCTabladir& lista, const QString& texto, bool comienzo);
    /// What stands there may not be left.
    virtual bool DebeCorregirse() const { return false; }
    /// A text that no record has stays, and so does what was chosen before.
    virtual bool SeConserva() const { return true; }
    /// A cell's row, as it is being written; null where the processor has the record.
    virtual ZCFicha* GetFila() { return nullptr; }
    /// Below which parents the record is looked for: the first fields of its table's code, outermost first, and their
    /// values.
    struct Padres
    {
        QVector<int> campos;
        QList<ZCDato> valores;
        int aMano = 0; ///< so many can be changed beside the editor: it never leaves them
    };
    virtual Padres GetPadres() { return {}; }
    /// The chosen record is what people see as theirs: who types its name again does not mean another one.
    void RecuerdaElegida();
    /// They have chosen the record in GetMaestro by something else than its text.
    void Toma();

    // Records to choose from in place of those that the index leads to.
    /// False without a list that could drop down.
    bool PonLista(const ZCTabladir&);
    void QuitaLista();
    bool TieneLista() const { return m_deLista; }
    /// Null until it has dropped down.
    ZCProcesadorLista* GetLista() const;

    /// Reads the record at a position of the index. False, and nothing changed, when there is none among those that may
    /// be chosen.
    bool Situa(int posicion);
    /// Null when a master has none to show.
    const ZCMapObjeto* GetCampoVisible() const;
    /// Numbers grow upwards, lists of names go down.
    bool EsNumero() const;
    /// Makes the value that the field would have. The reason when there is none.
    QString HazValorVisible(ZCDato& escrito, EEscribe quien) const;
    /// What people have typed, as `GetTextoElegido` has it, numbers plain; false, and as it is, when it is no value.
    bool DeEdicion(const QString& editado, QString& llano) const;
    /// Nothing stands there, or the number 0.
    bool EstaVacio() const;
    /// What stands there was looked for in vain.
    bool EstaSinFicha() const { return m_sinFicha; }
    /// More is on its way.
    bool SigueTecleando() const;
    bool FinalEdicion(bool pedido = true);

    QValidator::State validate(QString& texto, int& cursor) const override;
    StepEnabled stepEnabled() const override;
    void keyPressEvent(QKeyEvent*) override;
    void mousePressEvent(QMouseEvent*) override;
    void paintEvent(QPaintEvent*) override;
    void resizeEvent(QResizeEvent*) override;
    bool event(QEvent*) override;
    void Interpreta() override;
    void Muestra() override;

    const ZCMapObjeto* m_objeto = nullptr;
    QPointer<ZCProcesador> m_procesador;
    ZCIdentificadorPrimario m_visible; ///< the field of the other table that is shown and searched

private:
    struct Busqueda
    {
        const ZCMapObjeto* indice = nullptr;
        QList<ZCDato> fijos;      ///< of its first parts
        bool hayMasLejos = false; ///< below other parents

        QByteArray GetDonde() const;
    };
    ZCDato CalculaFormula(const ZCFormula&, bool* falla = nullptr);
    /// `cerca`: only below the parents that the record has.
    Busqueda GetBusqueda(bool cerca = false);
    bool BuscaTexto(const Busqueda&, const QString& texto, bool comienzo);
    /// A link by its code also takes a whole name, as people wrote it there when the field was a text.
    bool AdmiteNombre() const;
    bool BuscaNombre();
    /// Whether the record that was read is one of those.
    bool EsDe(const Busqueda&);
    /// The remembered record takes the place of one that is called the same. False when it could not be read.
    bool VuelveALaElegida(const Busqueda&);
    /// Whether another one is called like the record that was found by what people have typed.
    bool HayTocaya(const QString& tecleado);
    void AnotaTocaya(bool hay);
    /// Who has taken back what he had typed means who was there, if that one has no text to show.
    bool VuelveALaSinTexto();
    /// Forward, the record that begins with what was typed, or the next one; back, the one that is just so, or the one
    /// before.
    bool AvanzaDesdeTexto(int pasos);
    void Pasa(int pasos);
    void OnTextEdited();
    void CreaVista();
    void PreparaLista();
    void BuscaEnVista();
    void VistaASeleccion();
    /// People go from row to row: the line shows the current one, which counts once the list closes.
    void Recorre(QKeyEvent*);
    void MuestraFila();
    /// Escape: it shows again what was there before.
    void VuelveDeLaFila();
    void DeVista();
    void ColocaLinea();

    // Of numbers: as the control asks for them, as people edit them, and back.
    QString ConFormato(const QString& llano);
    QString ParaEditar(QString llano) const;

    const bool m_deEnlace;
    QString m_llano;    ///< of the chosen record
    QString m_tecleado; ///< by hand, without what has completed it; empty once another record was chosen
    ZCIdentificadorTotal m_idVista;
    bool m_autocompletar = true;
    QTimer* m_timer = nullptr;
    QPointer<ZCEditorPopup> m_popup;
    QPointer<ZCPVControl> m_vista;
    bool m_componiendo = false; ///< an input method has a letter that is not written yet; a new text would drop it
    bool m_sinFicha = false;
    bool m_sinBuscar = false; ///< nobody knows whether there is one: the server has not said
    bool m_buscada = false;   ///< in vain, and events have not been at rest since
    bool m_sinLeer = false;   ///< a note that has just come
    bool m_colocando = false;
    bool m_deLista = false; ///< what drops down stays as it is
    QByteArray m_buscado;   ///< index and fixed values of the list that drops down
    QByteArray m_donde;     ///< the same of the choice, until people have done with what is above it
    /// The line, and whether it was being typed, before it showed a row that is not chosen yet.
    std::optional<std::pair<QString, bool>> m_antesDeLaFila;
    unsigned int m_elegida = 0; ///< who was there when the keyboard came, or has been pointed at since
    QString m_repetido;         ///< the name that was typed, when several have it
    Padres m_padres;            ///< those of the record then: half a name may have led below others
};
