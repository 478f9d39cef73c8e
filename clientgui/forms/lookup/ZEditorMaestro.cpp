/*
 * Finds a record of another table from one line of text: by typing, by stepping with the arrows or
 * from a list that drops down. A subclass supplies the record through GetMaestro and takes over a
 * choice in Elegido. Typed text goes from OnTextEdited, by a timer or onEditingFinished, to
 * FinalEdicion; GetBusqueda picks the index, BuscaTexto moves the master and UpdateControl writes
 * the line. Steps that move the master on trial keep a copy of its register and put it back.
 * Signals may delete the editor, so a QPointer is tested after them.
 */
#include "clientgui/forms/lookup/ZEditorMaestro.h"

#include "basegui/editors/ZCEditorPopup.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/session/records/TextoVisible.h"
#include "clientgui/session/records/ValorTecleado.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Columna.h"
#include "core/kinds/Comun.h"
#include "core/kinds/Control.h"
#include "core/kinds/Indice.h"
#include "core/kinds/ParteIndice.h"
#include "core/kinds/Subindexador.h"
#include "core/kinds/TablaEstructura.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/records/Claves.h"
#include "core/records/NombraFicha.h"
#include "core/records/Parecido.h"
#include "core/values/FormatoNumero.h"
#include "core/values/Lectura.h"
#include "core/values/SinPedir.h"
#include "devgui/shell/AplicacionEnOrden.h"

#include <QAbstractButton>
#include <QAbstractItemView>
#include <QApplication>
#include <QKeyEvent>
#include <QLineEdit>
#include <QScopedValueRollback>
#include <QStyleOptionComboBox>
#include <QStylePainter>
#include <QTimer>

// Milliseconds without another letter before a text is completed.
static constexpr int esperaAutocompletar = 500;

// textEdited comes from people alone and not from setText, so the lines that UpdateControl writes
// start no search.
ZEditorMaestro::ZEditorMaestro(QWidget* padre, bool deEnlace) : ZCCampoTecleado(padre), m_deEnlace(deEnlace)
{
    setSizePolicy(QSizePolicy::Expanding, QSizePolicy::Fixed);
    connect(lineEdit(), &QLineEdit::textEdited, this, &ZEditorMaestro::OnTextEdited);
}

ZEditorMaestro::~ZEditorMaestro() = default;

// For anything but a control or column the arrows, the alignment and the autocompletion stay as
// they were, and there is no list to drop down.
void ZEditorMaestro::Configura(const ZCMapObjeto* objeto, ZCProcesador* procesador,
                               const ZCIdentificadorPrimario& visible)
{
    m_objeto = objeto;
    m_procesador = procesador;
    m_visible = visible;
    EMITipoBotonesSpinBox botones = bsArribaAbajo;
    if (objeto->GetTipo() == moControl) {
        setAlignment(GetAlineamientoQtControl(objeto));
        m_autocompletar = GetAutocompletarControl(objeto);
        m_idVista = GetIDObjetoPVCListaControl(objeto);
        botones = GetTipoBotonesControl(objeto);
    } else if (objeto->GetTipo() == moColumna) {
        setAlignment(GetAlineamientoTextoCuerpo(objeto));
        m_autocompletar = GetAutocompletarColumna(objeto);
        botones = GetTipoBotonesSpinBoxColumna(objeto);
        m_idVista = GetIDObjetoPVCListaColumna(objeto);
    }
    setButtonSymbols(botones == bsOcultos ? NoButtons : botones == bsSegunEstilo ? PlusMinus : UpDownArrows);
    ColocaLinea();
}

// A completion that is already waiting must not come after it was switched off. Switching on needs
// nothing, as the next letter starts the timer.
void ZEditorMaestro::SetAutocompletar(bool si)
{
    m_autocompletar = si;
    if (!si && m_timer)
        m_timer->stop();
}

// The row's calculator is lent the variables of the processor, so a formula sees them in a column
// too. falla is added to and not reset, so one flag can gather the failures of several formulas.
ZCDato ZEditorMaestro::CalculaFormula(const ZCFormula& formula, bool* falla)
{
    if (!m_procesador)
        return {};
    ZCFicha* fila = GetFila();
    ZCCalculador& calculador = fila ? *fila->GetCalculador() : *m_procesador->m_pCalculador;
    if (fila)
        calculador.m_variables = m_procesador->m_pRunVariables;
    const ZCDato valor = fila ? calculador.Calcular(formula) : m_procesador->CalcularFormula(formula);
    if (falla)
        *falla |= !calculador.GetUltimoError().isEmpty();
    return valor;
}

// Searching

/// An index of all records that begins with these fields, best with the visible one behind them.
static const ZCMapObjeto* IndiceBajoPadres(const ZCDisenoTabla& diseno, const QVector<int>& padres, int visible)
{
    const ZCMapObjeto* mejor = nullptr;
    for (const ZCMapObjeto* indice : GetSubObjetos(diseno.GetTabla(), moIndice)) {
        const ZCDisenoIndice* suyo = diseno.BuscaIndice(indice->GetIdentificador());
        // An index with a condition may lack records, and one with alternatives or words holds
        // more than one key for a record. It needs at least one part more than there are parents,
        // which is read as partes.at(iguales) below.
        if (!suyo || HayCondicionParaIndexar(indice) || suyo->alternativas || suyo->EsDePalabras() ||
            suyo->partes.size() <= padres.size())
            continue;
        int iguales = 0;
        while (iguales < padres.size() && suyo->partes.at(iguales).campo == padres.at(iguales))
            ++iguales;
        if (iguales < padres.size())
            continue;
        // Below parent field 4 with visible field 2, an index on 4, 2 ends the search at once; one
        // on 4, 7 is kept as second best.
        if (suyo->partes.at(iguales).campo == visible)
            return indice;
        // Of the second best, the first one found stays unless an index of the code follows.
        if (!mejor || EsIndiceCodigo(indice))
            mejor = indice;
    }
    return mejor;
}

// Chooses where to search: by an active subindexer, else below the parents, else by an index of
// the visible field. A result without an index means that no search is possible. With cerca it
// keeps to all known parents, without it to those up to the last that people can choose beside
// this editor.
ZEditorMaestro::Busqueda ZEditorMaestro::GetBusqueda(bool cerca)
{
    Busqueda busqueda;
    const ZCClientFicha* maestro = GetMaestro();
    if (!maestro || !maestro->GetRegistro())
        return busqueda;
    // A formula that fails chooses nothing.
    bool falla = false;
    const auto calcula = [&](const ZCFormula& formula) { return CalculaFormula(formula, &falla); };
    const ZCMapObjeto* activo = nullptr;
    for (const ZCMapObjeto* sub : m_objeto ? GetSubObjetos(m_objeto, moSubindexador) : ZCSublista()) {
        // For a link the first active subindexer counts and the conditions behind it are not
        // worked out; otherwise the last active one counts. One without a condition is active.
        if ((!activo || !m_deEnlace) && (!TieneFormulaCondicionActivoSubindexador(sub) ||
                                         !calcula(GetCondicionActivoSubindexador(sub)).GetValor().IsZero()))
            activo = sub;
    }
    if (falla)
        return busqueda;
    if (!activo) {
        const Padres suyos = GetPadres();
        // When no parent can be chosen beside the editor, the closest place is that of the record
        // chosen last, which RecuerdaElegida has noted. The current master may have moved since.
        const Padres& padres = cerca && !suyos.aMano ? m_padres : suyos;
        const int cuantos = cerca ? padres.campos.size() : padres.aMano;
        const ZCDisenoTabla& diseno = maestro->GetRegistro()->GetDiseno();
        if (cuantos)
            busqueda.indice = IndiceBajoPadres(diseno, padres.campos.mid(0, cuantos), diseno.PosicionCampo(m_visible));
        if (busqueda.indice) {
            busqueda.fijos = padres.valores.mid(0, cuantos);
            // With three parents and aMano 2, the close search fixes three values and says that
            // there is a wider one, with two. BuscaTexto tries that next.
            busqueda.hayMasLejos = cuantos > padres.aMano;
            return busqueda;
        }
        // An index with all records is preferred, since another one of this field may leave some
        // out.
        busqueda.indice = GetIndiceCompletoDelCampo(maestro->GetTabla(), m_visible);
        if (!busqueda.indice)
            busqueda.indice = GetIndiceDelCampo(maestro->GetTabla(), m_visible);
        return busqueda;
    }
    busqueda.indice = maestro->GetTabla()->GetObjeto(moIndice, GetIndiceSubindexador(activo));
    // The values fill the leading parts of the index, so the first empty formula ends them.
    for (const ZCFormula& formula : GetFormulasDeResolucionSubindexador(activo)) {
        if (formula.isEmpty())
            break;
        busqueda.fijos.append(calcula(formula));
    }
    // One of the values failed, and a search with the rest would look in the wrong place.
    if (falla)
        busqueda.indice = nullptr;
    return busqueda;
}

// A key to compare places by: the index and its fixed values, one to a line. The index must not be
// null.
QByteArray ZEditorMaestro::Busqueda::GetDonde() const
{
    QByteArray donde = indice->GetIdentificador().GetID();
    for (const ZCDato& valor : fijos)
        donde += '\n' + valor.GetTexto().toUtf8();
    return donde;
}

void ZEditorMaestro::RecuerdaDonde()
{
    // A null m_donde means that nothing is remembered, so the first place stays until
    // VaciaSiNoEsta or RecuerdaElegida takes it away.
    if (!m_donde.isNull() || !m_objeto || GetSubObjetos(m_objeto, moSubindexador).isEmpty())
        return;
    const Busqueda busqueda = GetBusqueda();
    // An empty text that is not null: a place was asked for and there was none. VaciaSiNoEsta
    // tells both cases apart by isNull.
    m_donde = busqueda.indice ? busqueda.GetDonde() : QByteArray("");
}

// Counterpart of RecuerdaDonde: after something else has changed, it empties the editor when the
// subindexer leads elsewhere and the chosen record does not belong there. The remembered place is
// used up in any case, so one note serves for one check.
bool ZEditorMaestro::VaciaSiNoEsta()
{
    const QByteArray antes = std::exchange(m_donde, {});
    const ZCClientFicha* maestro = antes.isNull() || EstaTecleando() ? nullptr : GetMaestro();
    if (!maestro || !maestro->GetDir())
        return false;
    const Busqueda busqueda = GetBusqueda();
    // A new place alone is no reason to empty; the record may lie in both.
    if (!busqueda.indice || busqueda.GetDonde() == antes || EsDe(busqueda))
        return false;
    clear();
    emit valueChanged();
    return true;
}

const ZCMapObjeto* ZEditorMaestro::GetCampoVisible() const
{
    const ZCClientFicha* maestro = const_cast<ZEditorMaestro*>(this)->GetMaestro();
    return maestro && maestro->GetTabla() ? maestro->GetTabla()->GetObjeto(moCampo, m_visible) : nullptr;
}

// Yes-or-no fields and numeric formulas count as numbers too; without a visible field it is taken
// as text.
bool ZEditorMaestro::EsNumero() const
{
    const ZCMapObjeto* campo = GetCampoVisible();
    const EMITipoCampo tipo = campo ? GetTipoCampo(campo) : tcAlfa128;
    return tipo == tcNumerico || tipo == tcBooleano || tipo == tcFormulaNumerica;
}

// Tells whether the visible field alone names one record: it is the code field, or the sole part
// of a unique index. FinalEdicion then asks for the whole text when people finish.
bool ZEditorMaestro::EsCodigo() const
{
    const ZCClientFicha* maestro = const_cast<ZEditorMaestro*>(this)->GetMaestro();
    if (!maestro || !maestro->GetRegistro())
        return false;
    const ZCDisenoTabla& diseno = maestro->GetRegistro()->GetDiseno();
    const int visible = diseno.PosicionCampo(m_visible);
    bool unico = visible == diseno.GetCampoCodigo();
    for (int k = 0; !unico && k < diseno.NumeroIndices(); ++k) {
        const ZCDisenoIndice& indice = *diseno.BuscaIndice(k);
        unico = indice.tipo == tiClaveUnica && indice.partes.size() == 1 && indice.partes.first().campo == visible;
    }
    return unico && visible != diseno.GetCampoNombre(); // people know the beginning of a name
}

// Turns escrito into a value of the visible field and returns the reason when it cannot be read.
// An empty answer means that it was readable, or that there is no such field.
QString ZEditorMaestro::HazValorVisible(ZCDato& escrito, EEscribe quien) const
{
    const ZCMapObjeto* campo = GetCampoVisible();
    return campo ? HazValor(EsNumero() ? tcNumerico : GetTipoCampo(campo), GetDecimalesCampo(campo), escrito, quien)
                 : QString();
}

// Moves the master to a neighbour in the index of GetBusqueda: to the first or last one, or to one
// beside the key that it has now. When nothing is found, or the one found lies outside the fixed
// values, the old register returns and the answer is false.
bool ZEditorMaestro::Situa(int posicion)
{
    ZCClientFicha* maestro = GetMaestro();
    const Busqueda busqueda = GetBusqueda();
    if (!busqueda.indice)
        return false;
    const ZCRegistro antes(*maestro->GetRegistro());
    ZCRegistro& registro = *maestro->GetRegistro();
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    const ZCIdentificadorPrimario& indice = busqueda.indice->GetIdentificador();
    // What was read for another record is no part of the key.
    if (posicion >= clPrimera)
        maestro->Init();
    QByteArray clave;
    if (posicion >= clPrimera && !busqueda.fijos.isEmpty()) {
        // The first and the last one below the fixed values.
        CalcularBufferClave(maestro->GetTabla(), indice, busqueda.fijos, clave,
                            posicion == clPrimera ? modoBusDesde : modoBusHasta);
        // The first of the whole index may lie before the fixed values. So the search starts at
        // their lower bound and takes it or the next, or at the upper bound and takes it or the
        // one before.
        posicion = posicion == clPrimera ? clIgualOMayor : clIgualOMenor;
    } else {
        const ZCSublista partes = GetSubObjetos(busqueda.indice, moParteIndice);
        // The fixed values go into the record before its key is worked out, so the step starts
        // within the place that is searched even if the record came from another one.
        for (int p = 0; p < busqueda.fijos.size(); ++p) {
            const int campo = p < partes.size() ? diseno.PosicionCampo(GetCampoParte(partes.at(p))) : -1;
            if (campo >= 0)
                registro.SetCampo(campo, busqueda.fijos.at(p));
        }
        const int k = diseno.PosicionIndice(indice);
        // Without a key the search gets null as its starting point.
        clave = registro.CalcularClaves(k) ? registro.GetKeydirArray(k)->GetClave(0) : QByteArray();
    }
    // The next one in the index may belong to somebody else.
    const bool hallada =
        maestro->BuscaLeeKey(indice, clave.isEmpty() ? nullptr : clave.constData(), posicion) && EsDe(busqueda);
    // BuscaLeeKey has already overwritten the register when EsDe refuses the record.
    if (!hallada)
        registro = antes;
    maestro->CheckAllFichasMaestros();
    return hallada;
}

// Compares the leading parts of the index in the master with the fixed values. A part that is no
// field of the table is passed over, and without fixed values every record belongs.
bool ZEditorMaestro::EsDe(const Busqueda& busqueda)
{
    const ZCRegistro& registro = *GetMaestro()->GetRegistro();
    const ZCSublista partes = GetSubObjetos(busqueda.indice, moParteIndice);
    for (int p = 0; p < busqueda.fijos.size() && p < partes.size(); ++p) {
        const int campo = registro.GetDiseno().PosicionCampo(GetCampoParte(partes.at(p)));
        ZCDato valor;
        registro.GetCampo(campo, valor);
        if (campo >= 0 && !(valor == busqueda.fijos.at(p)))
            return false;
    }
    return true;
}

QString ZEditorMaestro::GetTextoElegido()
{
    ZCClientFicha* maestro = GetMaestro();
    return maestro && maestro->GetDir()
               ? TextoVisible(*maestro, maestro->GetRegistro()->GetDiseno().PosicionCampo(m_visible))
               : QString();
}

// Searches the closest place first and the wider one after it. When several records have the text,
// the one chosen before is preferred. False leaves the master as it was.
bool ZEditorMaestro::BuscaTexto(const QString& texto, bool comienzo)
{
    Busqueda busqueda = GetBusqueda(true);
    if (!busqueda.indice)
        return false;
    ZCClientFicha* maestro = GetMaestro();
    const ZCRegistro antes(*maestro->GetRegistro());
    bool hallado = BuscaTexto(busqueda, texto, comienzo);
    if (!hallado && busqueda.hayMasLejos) {
        busqueda = GetBusqueda();
        hallado = BuscaTexto(busqueda, texto, comienzo);
    }
    // Found, but the record chosen before could not be read to compare: then nobody knows which
    // one is meant, and the old register returns.
    if (!hallado || VuelveALaElegida(busqueda))
        return hallado;
    *maestro->GetRegistro() = antes;
    maestro->CheckAllFichasMaestros();
    return false;
}

// Notes the starting point for later searches. Clearing makes m_donde null, so the next
// RecuerdaDonde takes a new place.
void ZEditorMaestro::RecuerdaElegida()
{
    m_elegida = GetMaestro() ? GetMaestro()->GetDir() : 0;
    m_padres = GetPadres();
    m_donde.clear();
}

// Makes the current master the choice. Elegido comes before RecuerdaElegida, which reads the
// parents from the record that Elegido has changed, and the signal comes last, when line and state
// already agree.
void ZEditorMaestro::Toma()
{
    m_tecleado.clear();
    m_sinLeer = false;
    Elegido();
    RecuerdaElegida();
    UpdateControl();
    emit valueChanged();
}

// Of several records with the same text a search finds one, perhaps not the one that was chosen.
// With two named Ana, 12 and 40, and 40 chosen, typing Ana again finds 12 and comes back to 40.
// False means that the reading was not complete, not that the texts differ.
bool ZEditorMaestro::VuelveALaElegida(const Busqueda& busqueda)
{
    ZCClientFicha* maestro = GetMaestro();
    if (!m_elegida || maestro->GetDir() == m_elegida)
        return true;
    const Lectura lectura;
    const ZCRegistro hallada(*maestro->GetRegistro());
    const QString texto = GetTextoElegido();
    const int k = hallada.GetDiseno().PosicionIndice(busqueda.indice->GetIdentificador());
    // The old one must still be readable, show the same text, belong to the place searched and
    // have a key in that index; otherwise the one just found stays.
    if (!maestro->Leer(m_elegida) || GetTextoElegido() != texto || !EsDe(busqueda) ||
        !maestro->GetRegistro()->CalcularClaves(k))
        *maestro->GetRegistro() = hallada;
    maestro->CheckAllFichasMaestros();
    return lectura.Completa();
}

// A record whose visible field is empty shows an empty line. Leaving such a line must keep that
// record and not empty the link, so this is asked before Vacia.
bool ZEditorMaestro::VuelveALaSinTexto()
{
    ZCClientFicha* maestro = m_elegida ? GetMaestro() : nullptr;
    if (!maestro)
        return false;
    const ZCRegistro antes(*maestro->GetRegistro());
    const bool esa = (maestro->GetDir() == m_elegida || maestro->Leer(m_elegida)) && GetTextoElegido().isEmpty();
    if (!esa)
        *maestro->GetRegistro() = antes;
    maestro->CheckAllFichasMaestros();
    return esa;
}

// Two ways: when the visible field follows the fixed values in the index, the text becomes part of
// the key; otherwise the records below the fixed values are read and compared by their text.
bool ZEditorMaestro::BuscaTexto(const Busqueda& busqueda, const QString& texto, bool comienzo)
{
    ZCClientFicha* maestro = GetMaestro();
    if (!busqueda.indice)
        return false;
    const ZCIdentificadorPrimario& indice = busqueda.indice->GetIdentificador();
    const ZCDisenoTabla& diseno = maestro->GetRegistro()->GetDiseno();
    const int visible = diseno.PosicionCampo(m_visible);
    const ZCMapObjeto* parte = GetSubObjeto(busqueda.indice, moParteIndice, busqueda.fijos.size());
    // With two fixed values the part at place 2 must be the visible field.
    if (parte && GetCampoParte(parte) == m_visible) {
        ZCDato valor(texto);
        HazValorVisible(valor, EEscribe::programa);
        if (!diseno.GetCampo(visible).EsAlfabetico()) {
            // A value that is not text goes through an empty record once, so that the key gets the
            // form in which the field holds it.
            ZCRegistro escrito(maestro->GetRegistro()->GetPunteroDiseno());
            escrito.SetCampo(visible, valor);
            escrito.GetCampo(visible, valor);
        }
        const QList<ZCDato> valores = busqueda.fijos + QList<ZCDato>{valor};
        // One with several keys may lead to another record, which has the text elsewhere.
        ZCTabladir lista;
        // The records under the key are compared by what they show; when none fits, the search by
        // key below still has its turn.
        if (diseno.BuscaIndice(indice)->alternativas > 1 &&
            maestro->BusTdParte(indice, ClaveBuscada(busqueda.indice, valores).clave, lista) &&
            EligeDe(lista, texto, false))
            return true;
        // Letters begin a text; a number is one as it stands.
        return maestro->BuscaLeeTecleada(indice, valores, comienzo && !EsNumero());
    }
    // The index only narrows the choice.
    ZCTabladir lista;
    maestro->BusTdParte(indice, ClaveBuscada(busqueda.indice, busqueda.fijos).clave, lista);
    return EligeDe(lista, texto, comienzo);
}

// Tells whether another record shows the same name as the master, so that people can be warned. It
// reads into a record of its own, and the master stays where it is.
bool ZEditorMaestro::HayTocaya(const QString& tecleado)
{
    ZCClientFicha* maestro = GetMaestro();
    // Without letters it is a code.
    if (!maestro || !maestro->GetDir() || m_deLista ||
        std::none_of(tecleado.cbegin(), tecleado.cend(), [](QChar c) { return c.isLetter(); }))
        return false;
    Busqueda busqueda = GetBusqueda(true);
    // The master may come from the wider search; then its namesakes are looked for there too.
    if (busqueda.hayMasLejos && !EsDe(busqueda))
        busqueda = GetBusqueda();
    if (!busqueda.indice)
        return false;
    const ZCIdentificadorPrimario& indice = busqueda.indice->GetIdentificador();
    const int visible = maestro->GetRegistro()->GetDiseno().PosicionCampo(m_visible);
    const QString nombre = GetTextoElegido();
    // Namesakes must be at least equal apart from folding. When the typed text fits the name
    // better than that, they must fit it as well.
    const int parecido = qMax<int>(parecidoPlegado, Parecido(tecleado, nombre));
    const ZCMapObjeto* parte = GetSubObjeto(busqueda.indice, moParteIndice, busqueda.fijos.size());
    const bool porNombre = parte && GetCampoParte(parte) == m_visible;
    ZCTabladir otras, ella;
    // A unique index with the name behind the fixed values cannot hold it twice there.
    if (porNombre && GetTipoIndice(busqueda.indice) == tiClaveUnica)
        return false;
    if (porNombre)
        otras = maestro->BuscaTocayas(indice, busqueda.fijos + QList<ZCDato>{ZCDato(nombre)}, parecido);
    else
        maestro->BusTdParte(indice, ClaveBuscada(busqueda.indice, busqueda.fijos).clave, otras);
    // The master is among those found and would be its own namesake.
    ella.Add(maestro->GetDir());
    otras.Quitar(ella);
    ZCClientFicha otra(maestro->GetSucursal(), maestro->GetIDTabla());
    return otra.LeeLaMasParecida(otras, parecido, [&] { return Parecido(nombre, TextoVisible(otra, visible)); });
}

// The note still has to be read when the choice is a new one; who gets back the record that he had
// chosen already knows it. Must follow the search, since it reads the master.
void ZEditorMaestro::AnotaTocaya(bool hay)
{
    m_repetido = hay ? GetTextoElegido() : QString();
    m_sinLeer = hay && GetMaestro()->GetDir() != m_elegida;
}

void ZEditorMaestro::BuscaTocayas()
{
    Puerta([this] { m_repetido = HayTocaya(m_llano) ? m_llano : QString(); });
    MuestraMotivo(this);
}

// Reads the record of the list whose text is most like the typed one. For a number a beginning is
// not enough: 12 does not stand for 125. When none fits, the old register returns.
bool ZEditorMaestro::EligeDe(const ZCTabladir& lista, const QString& texto, bool comienzo)
{
    ZCClientFicha* maestro = GetMaestro();
    const ZCRegistro antes(*maestro->GetRegistro());
    if (maestro->LeeLaMasParecida(lista, comienzo && !EsNumero() ? parecidoComienzo : parecidoPlegado,
                                  [&] { return Parecido(texto, GetTextoElegido()); }))
        return true;
    *maestro->GetRegistro() = antes;
    maestro->CheckAllFichasMaestros();
    return false;
}

// A link that shows its code also takes a name, as long as the table has an index of NAME.
bool ZEditorMaestro::AdmiteNombre() const
{
    const ZCClientFicha* maestro = const_cast<ZEditorMaestro*>(this)->GetMaestro();
    return m_deEnlace && maestro && m_visible == ZCIdentificadorPrimario("ID") &&
           GetIndiceDelCampo(maestro->GetTabla(), ZCIdentificadorPrimario("NAME"));
}

bool ZEditorMaestro::BuscaNombre()
{
    if (!AdmiteNombre())
        return false;
    const QString nombre = text().trimmed();
    bool hallado = false, otra = false;
    {
        // All searching reads m_visible, so changing it for a moment turns the search for a code
        // into one for a name. It returns to the code even when the search is left early.
        const QScopedValueRollback<ZCIdentificadorPrimario> porNombre(m_visible, ZCIdentificadorPrimario("NAME"));
        hallado = BuscaTexto(nombre, false);
        otra = hallado && HayTocaya(nombre);
    }
    // Comes after the block so that m_repetido holds the text that the line will show, the code,
    // and not the name.
    AnotaTocaya(otra);
    return hallado;
}

// Goes up to that many records on and stops at the end of the index. One step that succeeds is
// enough for true.
bool ZEditorMaestro::Avanza(int pasos)
{
    const ZCClientFicha* maestro = GetMaestro();
    if (!maestro)
        return false;
    // Without a record, forward means the first one and backward the last.
    const int posicion = !maestro->GetDir() ? (pasos > 0 ? clPrimera : clUltima) : pasos > 0 ? clMayor : clMenor;
    bool hallada = false;
    for (int n = qAbs(pasos); n > 0 && Situa(posicion); --n)
        hallada = true;
    return hallada;
}

// Steps from what is typed and not from the record chosen before. With Luis and Maria in the table
// and "Ma" typed, down gives Maria and up gives Luis.
bool ZEditorMaestro::AvanzaDesdeTexto(int pasos)
{
    QString texto;
    if (!DeEdicion(text(), texto))
        return false;
    if (texto.isEmpty()) {
        // From an empty line the step begins outside, so it leads to the first or the last record.
        Vacia();
        return Avanza(pasos);
    }
    if (BuscaTexto(texto, pasos > 0))
        return true;
    // Going back, a mere beginning first finds its record and then takes the step before it.
    if (pasos < 0 && !EsNumero() && BuscaTexto(texto, true))
        return Avanza(pasos);
    // Nothing has the text, so the nearest record in the order of the index is taken. A list given
    // from outside has no such order to walk through.
    ZCClientFicha* maestro = m_deLista ? nullptr : GetMaestro();
    const Busqueda busqueda = GetBusqueda();
    const ZCMapObjeto* parte =
        maestro && busqueda.indice ? GetSubObjeto(busqueda.indice, moParteIndice, busqueda.fijos.size()) : nullptr;
    if (!parte || GetCampoParte(parte) != m_visible)
        return false;
    const ZCRegistro antes(*maestro->GetRegistro());
    // Emptied first, so that the key comes from the typed text and the fixed values that Situa
    // adds, and from nothing of the old record.
    maestro->Init();
    ZCDato valor(texto);
    HazValorVisible(valor, EEscribe::programa);
    maestro->SetCampo(maestro->GetRegistro()->GetDiseno().PosicionCampo(m_visible), valor);
    const bool hallada = Situa(pasos > 0 ? clIgualOMayor : clIgualOMenor);
    if (!hallada)
        *maestro->GetRegistro() = antes;
    return hallada;
}

// Elegido runs even without a master, so the subclass can empty what depends on it.
void ZEditorMaestro::Vacia()
{
    if (ZCClientFicha* maestro = GetMaestro())
        maestro->Init();
    Elegido();
}

// Typing

bool ZEditorMaestro::SigueTecleando() const { return m_componiendo || AplicacionEnOrden::HayMasTeclas(); }

bool ZEditorMaestro::event(QEvent* evento)
{
    if (evento->type() != QEvent::InputMethod)
        return ZCCampoTecleado::event(evento);
    // It writes a letter before it tells of the next one, and a list that drops down in between would drop that.
    const auto* metodo = static_cast<QInputMethodEvent*>(evento);
    const bool escribe = !metodo->commitString().isEmpty(), sigue = !metodo->preeditString().isEmpty();
    const QPointer<ZEditorMaestro> vive(this);
    // Set during the whole event, so that the OnTextEdited that it causes finds SigueTecleando
    // true and opens no list.
    m_componiendo = true;
    const bool atendido = QAbstractSpinBox::event(evento);
    if (!vive)
        return atendido;
    m_componiendo = sigue;
    // The search that was held back comes later, unless the text was settled meanwhile or has
    // already failed.
    if (escribe)
        QTimer::singleShot(esperaAutocompletar, this, [this] {
            if (EstaTecleando() && !m_sinFicha)
                OnTextEdited();
        });
    return atendido;
}

// Each letter makes the earlier answers void: not found, already searched, namesake and the row
// shown from the list. Then it decides whether completion or list may start now.
void ZEditorMaestro::OnTextEdited()
{
    m_tecleado = text();
    m_sinFicha = false;
    m_buscada = false;
    m_repetido.clear();
    m_antesDeLaFila.reset();
    // Who types ahead looks at neither completion nor list.
    if (SigueTecleando()) {
        if (m_timer)
            m_timer->stop();
        return;
    }
    if (m_autocompletar) {
        if (!m_timer) {
            m_timer = new QTimer(this);
            m_timer->setSingleShot(true);
            connect(m_timer, &QTimer::timeout, this, [this] {
                // Completed now, the letters behind would follow the whole name, and the next word the last one. And
                // "3/1" may go on as "3/12".
                QString llano;
                DeEdicion(text(), llano);
                if (!SigueTecleando() && !text().endsWith(QLatin1Char(' ')) && ParaEditar(llano) == text().trimmed())
                    Puerta([this] { FinalEdicion(false); });
            });
        }
        // Starting a running timer anew counts from zero, so completion waits for a pause after
        // the last letter.
        m_timer->start(esperaAutocompletar);
    }
    // A list opens by typing for a link alone, and not while it is open already.
    if (!hasListDataView() || !m_deEnlace || (m_popup && m_popup->isVisible()))
        return;
    const QPointer<ZEditorMaestro> vive(this);
    Puerta([this] { PreparaLista(); });
    // The server may have taken its time.
    if (vive && !SigueTecleando())
        showPopup();
}

// Looks for the typed text and takes the record over. pedido is true when people have finished,
// false when the timer completes what they are typing. It has three outcomes: found; not found
// with the text kept for correction; or not found and emptied.
bool ZEditorMaestro::FinalEdicion(bool pedido)
{
    if (m_timer)
        m_timer->stop();
    QString texto;
    const bool legible = DeEdicion(text(), texto);
    const Lectura lectura;
    const auto busca = [&] {
        // A search that nobody has asked for runs under SinPedir, which lasts for this call.
        const auto porSuCuenta = pedido ? nullptr : std::make_unique<SinPedir>();
        // A beginning is enough with autocompletion, but not for a code that people have finished:
        // 12 must not become 123 because there is no 12. The timer may still offer 123.
        const bool esta = BuscaTexto(texto, m_autocompletar && !(pedido && EsCodigo()));
        AnotaTocaya(esta && HayTocaya(texto));
        return esta;
    };
    // An empty text keeps a chosen record that shows nothing. The name is tried last, and just for
    // people who have finished.
    const bool hallado =
        (legible && (texto.isEmpty() ? VuelveALaSinTexto() : busca())) || (pedido && !texto.isEmpty() && BuscaNombre());
    // Tells a search that could not read everything from one that found nothing; BuscaSiFaltaba
    // repeats the first kind.
    m_sinBuscar = !hallado && !lectura.Completa();
    m_sinFicha = !hallado && !EstaVacio() && (m_sinBuscar || SeConserva());
    if (m_sinFicha) {
        // It stays, for who typed it to correct, and so does what was chosen before.
        m_tecleando = true;
        update();
        return false;
    }
    if (!hallado) {
        Vacia();
        // The record is emptied but the letters stay, and this marks them as not taken yet.
        m_tecleando = !texto.isEmpty();
    } else {
        Elegido();
        UpdateControl();
        // The completed letters are marked, so the next one typed replaces them: "Ma" becomes
        // "Maria" with "ria" marked.
        if (m_autocompletar && SeEscribeEn(this) && text().size() > texto.size())
            lineEdit()->setSelection(texto.size(), text().size());
        if (SeEscribeEn(this)) { // else whoever holds it tells it where it was left
            MuestraMotivo(this);
            // Who has closed the list for a button behind it has been held once.
            m_sinLeer = m_sinLeer && (pedido || !m_popup || m_popup->isVisible());
        }
    }
    VistaASeleccion();
    emit valueChanged();
    return hallado;
}

// Settles the line when people leave it or confirm it. A row shown from the list is taken first;
// then there is usually nothing typed left to search.
void ZEditorMaestro::onEditingFinished()
{
    const QPointer<ZEditorMaestro> vive(this);
    if (m_antesDeLaFila)
        DeVista();
    if (!vive || !EstaTecleando() || m_buscada)
        return;
    Puerta([this] { FinalEdicion(); });
    // Who leaves the field is asked by several, and one answer counts for all of them.
    if (vive && m_sinFicha && !m_sinBuscar) {
        m_buscada = true;
        QTimer::singleShot(0, this, [this] { m_buscada = false; });
    }
    // Nothing is wrong and yet the text was not taken, as when the record was emptied; the line
    // then goes back to what the record shows.
    if (vive && EstaTecleando() && GetMotivo().isEmpty())
        UpdateControl();
}

// Takes the typed text if it is the whole text of a record, apart from case. m_tecleado holds the
// letters before completion, so a mere beginning that was completed gives false.
bool ZEditorMaestro::TomaEntera()
{
    QString tecleado;
    if (!DeEdicion(m_tecleado, tecleado) || tecleado.isEmpty())
        return false;
    const QPointer<ZEditorMaestro> vive(this);
    onEditingFinished();
    if (!vive || EstaTecleando() || m_llano.compare(tecleado, Qt::CaseInsensitive))
        return false;
    hidePopup();
    return true;
}

void ZEditorMaestro::BuscaSiFaltaba()
{
    if (m_sinFicha && m_sinBuscar)
        onEditingFinished();
}

// In a number field a plain 0 counts as empty as well.
bool ZEditorMaestro::EstaVacio() const
{
    QString texto;
    DeEdicion(text(), texto);
    return texto.isEmpty() || (EsNumero() && texto == QLatin1String("0"));
}

QString ZEditorMaestro::GetAviso() const
{
    const ZCClientFicha* maestro = const_cast<ZEditorMaestro*>(this)->GetMaestro();
    // The warning holds as long as the line still shows the name that was found more than once.
    if (m_repetido.isEmpty() || !maestro || !maestro->GetDir() || Parecido(m_repetido, m_llano) < parecidoPlegado)
        return {};
    const QString codigos = GetCodigos(*maestro->GetRegistro());
    return codigos.isEmpty() ? tr("Hay más de uno.") : tr("Hay más de uno: este es el %1.").arg(codigos);
}

/// The button of its form that looks for a record of the same link; empty when there is none.
static QString BotonQueLocaliza(const ZCMapObjeto* control)
{
    if (!control || control->GetTipo() != moControl)
        return {};
    // A content such as "#X.Y" is cut at its first point and compared with "#" and the field of
    // each button's command, here X. The mark for the shortcut key is taken out of the title.
    const QString contenido = GetFormulaContenidoControl(control).GetTextoCompacto();
    for (const ZCMapObjeto* otro : GetSubObjetos(control->GetObjetoPadre(), moControl))
        if (GetTipoControl(otro) == ctBoton && GetComandoControl(otro) == cmdLocalizarMaestro &&
            contenido.section('.', 0, 0) == '#' + GetIDCampoComandoControl(otro).GetTexto())
            return otro->GetNombre().remove('&');
    return {};
}

// The first reason that applies, in the order: search failed, text unreadable, no index, not
// found, must not be empty. An empty answer means that all is well, and validate relies on that.
QString ZEditorMaestro::GetMotivo() const
{
    if (!EstaTecleando())
        return {};
    const ZCClientFicha* maestro = const_cast<ZEditorMaestro*>(this)->GetMaestro();
    if (m_sinFicha && m_sinBuscar)
        return tr("No se ha podido buscar.");
    ZCDato escrito(text().trimmed());
    // When a name is allowed too, letters in a number field are no mistake, so that reason is left
    // out.
    const QString ilegible = m_sinFicha && !AdmiteNombre() ? HazValorVisible(escrito, EEscribe::persona) : QString();
    if (!ilegible.isEmpty())
        return ilegible;
    const ZCMapObjeto* campo = m_sinFicha ? GetCampoVisible() : nullptr;
    if (campo && m_objeto && GetSubObjetos(m_objeto, moSubindexador).isEmpty() &&
        !const_cast<ZEditorMaestro*>(this)->GetBusqueda(true).indice) {
        // A code that counts below another record.
        const ZCDisenoTabla& diseno = maestro->GetRegistro()->GetDiseno();
        // Without an index and with ascendants the code counts below another record, and the
        // message names the nearest parent; without ascendants the field cannot be searched at
        // all.
        const QVector<int>& padres = diseno.GetCampo(diseno.PosicionCampo(m_visible)).ascendientes;
        return padres.isEmpty()
                   ? tr("No se puede buscar por \"%1\".").arg(campo->GetNombre())
                   : tr("Elija antes \"%1\".").arg(GetCampo(maestro->GetTabla(), padres.constLast())->GetNombre());
    }
    if (m_sinFicha && maestro && m_visible == ZCIdentificadorPrimario("NAME")) {
        const QList<ZCMapObjeto*> indices = GetSubObjetos(maestro->GetTabla(), moIndice);
        const bool porPalabras = std::any_of(indices.cbegin(), indices.cend(), EsDePalabrasIndice);
        const QString buscar = porPalabras ? BotonQueLocaliza(m_objeto) : QString();
        return tr("Ningún nombre de \"%1\" empieza así.").arg(maestro->GetTabla()->GetNombre()) +
               (buscar.isEmpty() ? buscar : ' ' + tr("Pulse \"%1\" para buscar dentro de los nombres.").arg(buscar));
    }
    if (m_sinFicha)
        return campo ? tr("En \"%1\" no hay \"%2\" así.").arg(maestro->GetTabla()->GetNombre(), campo->GetNombre())
                     : tr("No está en la lista.");
    return DebeCorregirse() ? tr("No puede quedar vacío.") : QString();
}

// The form for reading, with decimals, prefix and suffix; UpdateControl uses it while nobody
// writes in the field. Texts pass unchanged, and a field that is neither control nor column gets
// just its decimal point.
QString ZEditorMaestro::ConFormato(const QString& llano)
{
    if (llano.isEmpty() || !m_objeto || !EsNumero())
        return llano;
    const bool control = m_objeto->GetTipo() == moControl;
    if (!control && m_objeto->GetTipo() != moColumna)
        return ParaEditar(llano);
    const auto valor = [this](const ZCFormula& formula) {
        return formula.isEmpty() ? ZCDato(QString()) : CalculaFormula(formula);
    };
    const ZCFormula& formulaDecimales = control ? GetDecimalesControl(m_objeto) : GetDecimalesColumna(m_objeto);
    // A negative number means that the object does not say how many.
    int decimales = -1;
    if (!formulaDecimales.isEmpty())
        decimales = valor(formulaDecimales).GetValor().toInt32();
    ZCDecimal numero;
    numero.setFromString(llano);
    const int formato = control ? GetFormatoNumericoControl(m_objeto) : GetFormatoNumericoCuerpoColumna(m_objeto);
    // Without either, it shows the digits that it has.
    const QString texto =
        !formato && decimales < 0
            ? ParaEditar(llano)
            : FormatoNumero(numero, formato, decimales < 0 ? llano.section('.', 1).size() : qBound(0, decimales, 6));
    return valor(control ? GetPrefijoControl(m_objeto) : GetPrefijoColumna(m_objeto)).GetTexto() + texto +
           valor(control ? GetSufijoControl(m_objeto) : GetSufijoColumna(m_objeto)).GetTexto();
}

// The plain text has a point as its decimal mark; people see that of their locale. DeEdicion goes
// the other way.
QString ZEditorMaestro::ParaEditar(QString llano) const
{
    return EsNumero() ? llano.replace('.', QLocale().decimalPoint()) : llano;
}

// Turns what stands in the line into plain text. When it cannot be read it returns false, and
// llano then holds the trimmed text as typed.
bool ZEditorMaestro::DeEdicion(const QString& editado, QString& llano) const
{
    llano = editado.trimmed();
    ZCDato valor(llano);
    const bool legible = HazValorVisible(valor, EEscribe::persona).isEmpty();
    if (legible)
        llano = TextoVisible(valor);
    return legible;
}

QString ZEditorMaestro::GetTextoLlano() const
{
    QString llano = m_llano;
    if (EstaTecleando())
        DeEdicion(text(), llano);
    return llano;
}

// Closing the list comes first, since a row that it shows is still to be taken by
// onEditingFinished.
void ZEditorMaestro::Interpreta()
{
    const QPointer<ZEditorMaestro> vive(this);
    hidePopup();
    onEditingFinished();
    // Who goes on to another field has the note beside him; who has pressed a button has not looked yet.
    if (vive && !SeEscribeEn(this) && !qobject_cast<QAbstractButton*>(QApplication::focusWidget()))
        m_sinLeer = false;
}

void ZEditorMaestro::Muestra()
{
    // With the focus already here people start from this record, so it is the one to return to.
    if (hasFocus())
        RecuerdaElegida();
    if (EsNumero())
        Puerta([this] { UpdateControl(); });
}

// Writes the line anew from the record and ends every unfinished state: typing, not found, row
// from the list. Whoever writes gets the plain form, others the formatted one.
void ZEditorMaestro::UpdateControl()
{
    m_sinFicha = false;
    m_antesDeLaFila.reset();
    m_llano = GetTextoElegido();
    const bool seEscribe = SeEscribeEn(this);
    const QString texto = seEscribe ? ParaEditar(m_llano) : ConFormato(m_llano);
    if (texto != text()) // what is marked stays so
        lineEdit()->setText(texto);
    m_tecleando = false;
    // A long text shows its beginning once nobody writes in it.
    if (!seEscribe)
        lineEdit()->setCursorPosition(0);
    update();
}

// Prefix, suffix and decimals come from formulas, whose values may have changed while the record
// stayed the same.
void ZEditorMaestro::RenuevaFormato()
{
    if (EsNumero() && !EstaTecleando() && !SeEscribeEn(this))
        UpdateControl();
}

// The state is reset before Vacia, so that Elegido in the subclass finds an editor in which nobody
// is typing. No signal is sent; VaciaSiNoEsta adds its own.
void ZEditorMaestro::clear()
{
    QAbstractSpinBox::clear();
    m_tecleando = false;
    m_sinFicha = false;
    m_llano.clear();
    m_tecleado.clear();
    Vacia();
}

QValidator::State ZEditorMaestro::validate(QString&, int&) const
{
    // Intermediate and not Invalid, because a line that is refused would take no further letters.
    return GetMotivo().isEmpty() ? QValidator::Acceptable : QValidator::Intermediate;
}

QAbstractSpinBox::StepEnabled ZEditorMaestro::stepEnabled() const
{
    return isReadOnly() ? StepEnabled(StepNone) : StepEnabled(StepUpEnabled | StepDownEnabled);
}

void ZEditorMaestro::stepBy(int pasos)
{
    // Up makes a number larger, but in a list of names it leads to the one above. So stepBy(1)
    // goes one record on for numbers and one back for texts.
    if (!isReadOnly())
        Pasa(EsNumero() ? pasos : -pasos);
}

/// To another record, further on in the order of the list for more than 0.
void ZEditorMaestro::Pasa(int pasos)
{
    // The letters typed before are settled by the step, and a completion still waiting would undo
    // it.
    m_tecleado.clear();
    const QPointer<ZEditorMaestro> vive(this);
    if (m_timer)
        m_timer->stop();
    Puerta([&] {
        // Kept before the step, as it moves the master and HayTocaya needs what was typed.
        const QString tecleado = EstaTecleando() ? text() : QString();
        if (!(EstaTecleando() ? AvanzaDesdeTexto(pasos) : Avanza(pasos)) || !vive)
            return;
        if (HayTocaya(tecleado))
            m_repetido = GetTextoElegido();
        // Must follow HayTocaya, which still compares with the state before the choice, and may
        // delete the editor by its signal.
        Toma();
        if (!vive)
            return;
        MuestraMotivo(this);
        VistaASeleccion();
    });
    if (vive)
        selectAll();
}

// An arrow on a typed name first settles the name; true means that the key is used up. On a name
// that occurs more than once it goes to the next namesake.
bool ZEditorMaestro::FlechaEnNombre(const QKeyEvent* tecla)
{
    const int pasos = tecla->key() == Qt::Key_Down ? 1 : tecla->key() == Qt::Key_Up ? -1 : 0;
    if (!pasos || tecla->modifiers() || isReadOnly())
        return false;
    const QPointer<ZEditorMaestro> vive(this);
    if (EstaTecleando() && !m_sinFicha && !EsNumero()) {
        onEditingFinished();
        // Completed letters or a warning are something to look at first, so the arrow goes no
        // further.
        return !vive || lineEdit()->hasSelectedText() || !GetAviso().isEmpty();
    }
    if (GetAviso().isEmpty())
        return false;
    // The step is tried and taken back, as it counts only when the neighbour has the same name;
    // Pasa then does it for good.
    bool seLlamaIgual = false;
    Puerta([&] {
        ZCClientFicha* maestro = GetMaestro();
        const ZCRegistro antes(*maestro->GetRegistro());
        seLlamaIgual = Avanza(pasos) && Parecido(m_repetido, GetTextoElegido()) >= parecidoPlegado;
        *maestro->GetRegistro() = antes;
        maestro->CheckAllFichasMaestros();
    });
    if (seLlamaIgual)
        Pasa(pasos);
    return seLlamaIgual;
}

// The list that drops down

void ZEditorMaestro::CreaVista()
{
    // Creates the list on first use. It gives up without a trace when table, view or processor is
    // missing, and callers see that by m_popup still being null.
    ZCClientFicha* maestro = GetMaestro();
    const ZCMapObjeto* objeto = m_idVista.GetMapObjeto();
    if (!maestro || !maestro->GetTabla() || !objeto || !m_procesador)
        return;
    ZCProcesadorLista* lista = m_procesador->CrearProcesadorLista(maestro->GetTabla()->GetFullID());
    if (!lista)
        return;
    lista->InitObjetoMain(objeto);
    m_vista = ZCPVControl::CrearPVC(lista, true, nullptr, this);
    // Without a view nobody else has taken the list, so it is deleted here.
    if (!m_vista) {
        delete lista;
        return;
    }
    m_popup = new ZCEditorPopup(this);
    m_popup->SetVerBotones(false);
    m_popup->SetSizeGripEnabled(true);
    m_popup->setEditor(m_vista);
    // The focus stays in the line while the list is open, so people can go on typing.
    m_popup->SetWidgetMantenerFoco(this);
    m_vista->setMinimumWidth(qMax(width(), 320));
    m_vista->setMinimumHeight(180);
    // Who closes the list and stays sees the note that it has covered, and has the row that the line shows.
    connect(m_popup, &ZCEditorPopup::rejected, this, [this] {
        m_sinLeer = m_sinLeer && !SeEscribeEn(this);
        // Waits until the closing is over. Escape has already put the old text back by then, so a
        // row still pending comes from a list that was closed in another way.
        QTimer::singleShot(0, this, [this] {
            if (m_antesDeLaFila && isVisible())
                DeVista();
        });
    });
    connect(m_vista, &ZCPVControl::currentChanged, this, &ZEditorMaestro::MuestraFila);
    const auto elige = [this] {
        DeVista();
        hidePopup();
    };
    connect(m_vista, &ZCPVControl::activated, this, elige);
    // One click is enough, as in every list that drops down.
    const auto listas = m_vista->findChildren<QAbstractItemView*>();
    for (const QAbstractItemView* filas : listas)
        connect(filas, &QAbstractItemView::clicked, this, elige);
}

ZCProcesadorLista* ZEditorMaestro::GetLista() const
{
    return m_vista ? dynamic_cast<ZCProcesadorLista*>(m_vista->GetProcesadorInterno()) : nullptr;
}

// Puts a given list in place of the searched one. m_deLista keeps BuscaEnVista away from it, and
// the cleared m_buscado makes that read again once the list is gone.
bool ZEditorMaestro::PonLista(const ZCTabladir& lista)
{
    if (!m_popup)
        CreaVista();
    auto* vista = dynamic_cast<VistaDeLista*>(m_vista.data());
    if (!vista)
        return false;
    // Filling the view moves its current row, and MuestraFila must not take that for a choice.
    const QScopedValueRollback<bool> colocando(m_colocando, true);
    vista->SetTabladir(lista);
    m_buscado.clear();
    m_deLista = true;
    return true;
}

void ZEditorMaestro::QuitaLista()
{
    // The mark goes first, because BuscaEnVista does nothing while it is set. A closed list is
    // read when it opens next.
    if (std::exchange(m_deLista, false) && m_popup->isVisible())
        BuscaEnVista();
}

// Fills the view with the records of the current place. The same place as last time is not read
// again, until updateListDataView or VistaASeleccion clears m_buscado.
void ZEditorMaestro::BuscaEnVista()
{
    if (m_deLista)
        return;
    const Busqueda busqueda = GetBusqueda();
    auto* vista = dynamic_cast<VistaDeLista*>(m_vista.data());
    if (!busqueda.indice || !vista)
        return;
    const QByteArray buscado = busqueda.GetDonde();
    if (buscado == m_buscado)
        return;
    // One of words has the same record many times, and in no order.
    const std::unique_ptr<ZCProcesadorLista> lista(
        EsDePalabrasIndice(busqueda.indice)
            ? m_procesador->CrearProcesadorLista(GetMaestro()->GetTabla()->GetFullID())
            : m_procesador->CargarLista(GetMaestro()->GetTabla()->GetFullID(), busqueda.indice->GetIdentificador(),
                                        busqueda.fijos));
    if (lista) {
        const QScopedValueRollback<bool> colocando(m_colocando, true);
        vista->SetTabladir(lista->GetTabladir());
        // Noted after success, so a list that did not come is asked for again.
        m_buscado = buscado;
    }
}

// Brings the selection of an open list to the current record, without MuestraFila answering to it.
void ZEditorMaestro::VistaASeleccion()
{
    auto* vista = m_popup && m_popup->isVisible() ? dynamic_cast<VistaDeLista*>(m_vista.data()) : nullptr;
    if (!vista || !GetMaestro())
        return;
    const zdir dir = GetMaestro()->GetDir();
    const QScopedValueRollback<bool> colocando(m_colocando, true);
    vista->SelectDir(dir);
    // It has been made since the list was read.
    if (dir && GetLista() && GetLista()->GetDirSeleccionado() != dir && !m_buscado.isEmpty()) {
        m_buscado.clear();
        Puerta([this] { BuscaEnVista(); });
        vista->SelectDir(dir);
    }
}

// Moves through the open list with the keys of the line. Normally the key goes on to the view;
// right after typing the step is counted from the text instead.
void ZEditorMaestro::Recorre(QKeyEvent* tecla)
{
    ZCClientFicha* maestro = GetMaestro();
    if (!maestro || m_antesDeLaFila || !EstaTecleando()) {
        // The view gets a copy, since the original event still belongs to the line that handles
        // it.
        QKeyEvent copia(*tecla);
        QCoreApplication::sendEvent(m_vista->GetWidgetMain(), &copia);
        return;
    }
    // The list does not know yet what was typed a moment ago.
    bool hallada = false;
    Puerta([&] {
        // The master moves just to find the row. Looking through a list chooses nothing yet, so
        // its register comes back.
        const ZCRegistro antes(*maestro->GetRegistro());
        hallada = AvanzaDesdeTexto(tecla->key() == Qt::Key_Up || tecla->key() == Qt::Key_PageUp ? -1 : 1);
        if (hallada)
            VistaASeleccion();
        *maestro->GetRegistro() = antes;
        maestro->CheckAllFichasMaestros();
    });
    if (hallada)
        MuestraFila();
    else
        selectAll(); // he types another one in place of that
}

// Writes the text of the selected row into the line without choosing it. The first time it keeps
// what stood there for VuelveDeLaFila; the record is taken by DeVista.
void ZEditorMaestro::MuestraFila()
{
    const ZCProcesadorLista* lista = GetLista();
    const zdir dir = lista ? lista->GetDirSeleccionado() : 0;
    const ZCClientFicha* maestro = GetMaestro();
    if (m_colocando || !dir || !maestro || (maestro->GetDir() == dir && !EstaTecleando()))
        return;
    // Read into a record of its own, so the master stays the one chosen before.
    ZCClientFicha fila(maestro->GetSucursal(), maestro->GetIDTabla());
    if (!Puerta([&] { fila.Leer(dir); }) || !fila.GetDir())
        return;
    if (m_timer)
        m_timer->stop();
    // Further rows must not replace this, or Escape would return to the row before and not to the
    // text from the beginning.
    if (!m_antesDeLaFila)
        m_antesDeLaFila = {text(), EstaTecleando()};
    lineEdit()->setText(ParaEditar(TextoVisible(fila, fila.GetRegistro()->GetDiseno().PosicionCampo(m_visible))));
    // Marks the line as not taken yet, so that leaving it settles the row.
    m_tecleando = true;
    m_sinFicha = false;
    selectAll();
}

// Undoes MuestraFila: both the text and whether it was being typed come back.
void ZEditorMaestro::VuelveDeLaFila()
{
    if (!m_antesDeLaFila)
        return;
    lineEdit()->setText(m_antesDeLaFila->first);
    m_tecleando = m_antesDeLaFila->second;
    m_antesDeLaFila.reset();
    if (!m_tecleando)
        selectAll();
    update();
}

// Takes the selected row for good. The same record with nothing typed is left alone, so no signal
// is sent for it.
void ZEditorMaestro::DeVista()
{
    m_antesDeLaFila.reset();
    m_sinLeer = false; // he has seen whom he takes
    const ZCProcesadorLista* lista = GetLista();
    const zdir dir = lista ? lista->GetDirSeleccionado() : 0;
    ZCClientFicha* maestro = GetMaestro();
    if (!dir || !maestro || (maestro->GetDir() == dir && !EstaTecleando()))
        return;
    Puerta([&] {
        if (maestro->Leer(dir))
            Toma();
    });
}

// Builds the list if need be and fills it. It reads records, so the callers run it inside Puerta.
void ZEditorMaestro::PreparaLista()
{
    if (!m_popup)
        CreaVista();
    if (m_popup)
        BuscaEnVista();
}

void ZEditorMaestro::showPopup()
{
    if (isReadOnly() || (m_popup && m_popup->isVisible()))
        return;
    Puerta([this] { PreparaLista(); });
    // An object without a list, or a view that could not be made, leaves nothing to open.
    if (!m_popup)
        return;
    m_popup->show();
    VistaASeleccion();
    update();
}

void ZEditorMaestro::hidePopup()
{
    if (m_popup)
        m_popup->hide();
    update();
}

void ZEditorMaestro::updateListDataView()
{
    // Forgetting the place forces a new reading, even if index and values are the same.
    m_buscado.clear();
    if (m_popup)
        Puerta([this] { BuscaEnVista(); });
}

// The list has no focus, so its keys arrive here. Open, it takes Escape, Enter and the four keys
// for moving; closed, an arrow first belongs to a name and then opens the list. F4 opens and
// closes it.
void ZEditorMaestro::keyPressEvent(QKeyEvent* evento)
{
    const bool abierta = m_popup && m_popup->isVisible();
    const int tecla = evento->key();
    if (tecla == Qt::Key_F4 && hasListDataView()) {
        abierta ? hidePopup() : showPopup();
        return;
    }
    if (!abierta && PasaDeLargo(evento)) {
        if (FlechaEnNombre(evento))
            return;
        if (hasListDataView() && !isReadOnly() && (tecla == Qt::Key_Up || tecla == Qt::Key_Down))
            return showPopup();
    }
    if (abierta) {
        switch (tecla) {
        case Qt::Key_Escape:
            // Before closing, so that the handler of the closed list finds no row pending.
            VuelveDeLaFila();
            hidePopup();
            return;
        case Qt::Key_Return:
        case Qt::Key_Enter:
            // What stands in the line counts, not a row that was chosen before.
            if (EstaTecleando())
                onEditingFinished();
            else if (text().isEmpty() && !m_deEnlace)
                DeVista();
            hidePopup();
            // A text that led nowhere stays and is marked, and the reason shows now that the list
            // no longer covers it.
            if (!GetMotivo().isEmpty()) {
                selectAll(); // what is typed next takes its place
                MuestraMotivo(this);
            }
            return;
        case Qt::Key_Up:
        case Qt::Key_Down:
        case Qt::Key_PageUp:
        case Qt::Key_PageDown: Recorre(evento); return;
        default: break;
        }
    }
    ZCCampoTecleado::keyPressEvent(evento);
}

// The look of a combo box when there is a list

static QStyleOptionComboBox OpcionDeCombo(const QWidget* editor, bool abierta, bool soloLectura)
{
    // Describes the field as an editable combo box. Painting, the place of the line and the hit
    // test all use it, so they agree on where the arrow is.
    QStyleOptionComboBox opcion;
    opcion.initFrom(editor);
    opcion.editable = true;
    opcion.frame = true;
    opcion.subControls = QStyle::SC_All;
    if (abierta) {
        opcion.activeSubControls = QStyle::SC_ComboBoxArrow;
        opcion.state |= QStyle::State_Sunken;
    }
    if (soloLectura)
        opcion.state &= ~QStyle::State_Enabled;
    return opcion;
}

void ZEditorMaestro::paintEvent(QPaintEvent* evento)
{
    // Without a list it looks like an ordinary spin box with its own arrows.
    if (!hasListDataView()) {
        QAbstractSpinBox::paintEvent(evento);
        return;
    }
    QStylePainter pintor(this);
    pintor.drawComplexControl(QStyle::CC_ComboBox, OpcionDeCombo(this, m_popup && m_popup->isVisible(), isReadOnly()));
}

void ZEditorMaestro::ColocaLinea()
{
    if (hasListDataView()) {
        const QStyleOptionComboBox opcion = OpcionDeCombo(this, false, false);
        lineEdit()->setGeometry(
            style()->subControlRect(QStyle::CC_ComboBox, &opcion, QStyle::SC_ComboBoxEditField, this));
    }
}

void ZEditorMaestro::resizeEvent(QResizeEvent* evento)
{
    QAbstractSpinBox::resizeEvent(evento);
    // After the base class, which lays out the line for a spin box.
    ColocaLinea();
}

// A press on the arrow of the combo box opens or closes the list; elsewhere, and without a list,
// the spin box handles it.
void ZEditorMaestro::mousePressEvent(QMouseEvent* evento)
{
    const QStyleOptionComboBox opcion = OpcionDeCombo(this, false, false);
    const bool flecha = hasListDataView() && style()->hitTestComplexControl(QStyle::CC_ComboBox, &opcion, evento->pos(),
                                                                            this) == QStyle::SC_ComboBoxArrow;
    if (!flecha) {
        QAbstractSpinBox::mousePressEvent(evento);
        return;
    }
    // Taking the focus may settle another field first, so the list is opened later, from the event
    // loop.
    setFocus(Qt::MouseFocusReason);
    if (m_popup && m_popup->isVisible())
        hidePopup();
    else
        QTimer::singleShot(0, this, &ZEditorMaestro::showPopup);
}

QSize ZEditorMaestro::sizeHint() const
{
    const int alto = lineEdit()->sizeHint().height();
    // Room for twenty characters of average width, whatever the records hold.
    return QSize(fontMetrics().averageCharWidth() * 20, alto);
}

#include "moc_ZEditorMaestro.cpp"
