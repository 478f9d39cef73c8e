/*
 * Runs a locator as a dialog and returns a record processor for the chosen row. A change in the
 * text or form restarts m_espera; when that runs out, OnEspera calls Busca, which lists the
 * records of the current index and looks up the keys, and Senala puts the grid on the find. Acepta
 * first makes up for a pending search and then asks EsLaPedida whether the row may be taken.
 * m_aMano separates rows that the person went to from rows that typing led to. Init has to succeed
 * before exec().
 */
#include "clientgui/runner/dialogs/ZCLocalizadorDlg.h"

#include "basegui/drawing/ZCTonos.h"
#include "basegui/editors/ZCComboLista.h"
#include "basegui/editors/ZCTecleado.h"
#include "clientgui/runner/LanzarObjeto.h"
#include "clientgui/runner/ProcesadorClient.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/Vistas.h"
#include "clientgui/runner/ZCPVControl.h"
#include "clientgui/runner/ZCProcesadorFichaClient.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/runner/ZCProcesadorSinOrigenClient.h"
#include "clientgui/session/ZCMainSucursalRunData.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/kinds/Control.h"
#include "core/kinds/Indice.h"
#include "core/kinds/IndiceComplejo.h"
#include "core/kinds/Localizador.h"
#include "core/kinds/Tabla.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCMapCaja.h"
#include "core/model/ZCMapObjDeTabla.h"
#include "core/process/CursorNormal.h"
#include "core/process/ZCGestorProcesadores.h"
#include "core/store/ZCMapEstibador.h"
#include "devgui/widgets/ZCMapRejillaTableView.h"

#include <QDialogButtonBox>
#include <QHeaderView>
#include <QKeyEvent>
#include <QLabel>
#include <QLineEdit>
#include <QPushButton>
#include <QScopeGuard>
#include <QShortcut>
#include <QStackedWidget>
#include <QVBoxLayout>

#include <algorithm>
#include <utility>

namespace {

// Milliseconds without a change before a search starts, so that fast typing costs one search and
// not one for each key.
constexpr int msDePausa = 500;
// Limits the minimum width that a wide grid can force on the dialog.
constexpr int anchoMaximo = 640;
// Milliseconds that a row must have been pointed at before it counts as seen.
constexpr int msParaVerla = 300;

// `ok` is false from the start, so the early returns need not set it; it becomes true only
// together with a processor.
ZCProcesador* EjecutarObjetoLocalizador(const ZCMapObjeto* localizador, ZCProcesador* procesador, bool& ok,
                                        QWidget* padre)
{
    ok = false;
    if (!procesador->HayInterfaz())
        return nullptr;
    const EnDialogo enDialogo(*procesador);
    // exec() runs an event loop in which the parent may go and take the dialog along. The pointer
    // is then null, and deleting null does nothing.
    const QPointer<ZCLocalizadorDlg> dialogo = new ZCLocalizadorDlg(padre);
    const auto borra = qScopeGuard([&] { delete dialogo; });
    if (!dialogo->Init(procesador, localizador) || !dialogo || dialogo->exec() != QDialog::Accepted || !dialogo)
        return nullptr;
    ZCProcesador* salida = dialogo->CrearProcesadorFichaSalida();
    ok = salida;
    return salida;
}

// Tells MuestraIndice whether the form brings its own accept button, so that the dialog does not
// show a second one.
bool TieneAceptar(const ZCMapObjeto* formulario)
{
    const ZCSublista controles = GetSubObjetos(formulario, moControl);
    return std::any_of(controles.begin(), controles.end(), [](const ZCMapObjeto* control) {
        return GetTipoControl(control) == ctBoton && GetComandoControl(control) == cmdAceptar;
    });
}

const RegistraLanzador localizadores({moLocalizador}, EjecutarObjetoLocalizador);

} // namespace

ZCLocalizadorDlg::ZCLocalizadorDlg(QWidget* padre)
    : QDialog(padre), m_indices(new ZCComboLista), m_paginas(new QStackedWidget), m_texto(new QLineEdit),
      m_reparo(new QLabel)
{
    setWindowFlag(Qt::WindowContextHelpButtonHint, false);
    auto* pagina = new QWidget;
    auto* deTexto = new QVBoxLayout(pagina);
    deTexto->setContentsMargins(0, 0, 0, 0);
    deTexto->setSpacing(0);
    deTexto->addWidget(new QLabel(tr("Introduzca datos de búsqueda:")));
    deTexto->addWidget(m_texto);
    deTexto->addStretch(100);
    // The page with the line of text must be added first: MuestraIndice reaches it as page 0.
    m_paginas->addWidget(pagina);
    auto* columna = new QVBoxLayout(this);
    columna->addWidget(new QLabel(tr("Indices:")));
    columna->addWidget(m_indices);
    columna->addWidget(m_paginas);
    QPalette colores(m_reparo->palette());
    colores.setColor(QPalette::WindowText, ZCTonos::Error(colores));
    m_reparo->setPalette(colores);
    m_reparo->setWordWrap(true);
    columna->addWidget(m_reparo);
    // The filter lets the arrow and page keys move the grid while the text keeps the focus.
    m_texto->installEventFilter(this);
    m_espera.setSingleShot(true);
    m_espera.setInterval(msDePausa);
    connect(&m_espera, &QTimer::timeout, this, &ZCLocalizadorDlg::OnEspera);
    connect(m_texto, &QLineEdit::textChanged, this, &ZCLocalizadorDlg::OnCambio);
}

ZCLocalizadorDlg::~ZCLocalizadorDlg() = default;

bool ZCLocalizadorDlg::Init(ZCProcesador* procesador, const ZCMapObjeto* localizador)
{
    m_procesador = procesador;
    m_tabla = GetTablaAsociada(localizador);
    const ZCMapObjeto* rejilla = GetEstibador()->GetObjeto(moRejilla, GetRejillaLocalizador(localizador));
    ZCMainSucursalRun* sucursal = ProcesadorClient_GetSucursal(procesador);
    ZCIdentificadorPrimario id;
    m_datos = m_tabla && sucursal ? sucursal->GetSucursalDatos(m_tabla->GetFullID(), id) : nullptr;
    // Checked before list and grid are built, so a failure here leaves nothing to undo.
    if (!m_datos || !rejilla || !GetCreadorVista(moRejilla))
        return false;

    m_lista = new ZCProcesadorListaClient(m_datos, id);
    m_lista->InitObjetoMain(rejilla);
    m_rejilla = ZCPVControl::CrearPVC(m_lista, true, nullptr, this);
    if (!m_rejilla) {
        // Without a grid nobody has taken the list over, so it is deleted here.
        delete m_lista;
        return false;
    }
    // Return in the grid just after typing means what was typed.
    connect(m_rejilla, &ZCPVControl::activated, this, [this] { m_espera.isActive() ? Acepta() : accept(); });
    if (rejilla->TieneEstilo(eoSimpleClickDispara))
        connect(m_rejilla, &ZCPVControl::itemClicked, this, &QDialog::accept);
    // Only a move made with the focus inside the grid counts as made by hand. Senala moves the
    // grid too, but while the person types the focus is elsewhere, and such a move must not pass
    // for a choice.
    const auto aMano = [this] {
        if (!m_rejilla->isAncestorOf(focusWidget()))
            return;
        m_espera.stop(); // what was typed before would lead away
        m_aMano = true;
    };
    connect(m_rejilla, &ZCPVControl::itemClicked, this, aMano);
    connect(m_rejilla, &ZCPVControl::currentChanged, this, aMano);
    // Letters pressed in the grid are sent on to the line of text by eventFilter.
    m_rejilla->GetWidgetMain()->installEventFilter(this);

    if (EsTodosLosIndicesLocalizador(localizador)) {
        for (const ZCMapObjeto* indice : GetSubObjetos(m_tabla, moIndice))
            if (!indice->TieneEstilo(eoPrivado))
                AddEntrada(indice);
        QList<const ZCMapObjeto*> complejos;
        // Complex indexes are kept in the box and not under the table, so the ones that search
        // this table are picked out by its id.
        const ZCMapCaja* caja = GetEstibador()->GetCaja(sucursal->GetRaiz()->GetInstancia()->m_idCaja);
        if (caja)
            caja->GetAllObjetos(moIndiceComplejo, complejos);
        for (auto i = complejos.crbegin(); i != complejos.crend(); ++i)
            if (!(*i)->TieneEstilo(eoPrivado) && GetTablaBusquedasIndiceComplejo(*i) == m_tabla->GetFullID())
                AddEntrada(*i);
        const ZCMapObjeto* deNombre = GetIndiceNombre(m_tabla);
        // Starts on the name index. Positions in m_entradas and in the combo agree, because
        // AddEntrada adds to both; if none matches, the combo stays where it is.
        for (size_t i = 0; i < m_entradas.size(); ++i)
            if (m_entradas[i].indice.GetIndice() == deNombre)
                m_indices->setCurrentIndex(int(i));
    } else {
        for (const ZCMapObjeto* indice : GetSubObjetos(localizador, moIndiceLocalizador))
            AddEntrada(indice);
    }

    setWindowTitle(localizador->GetNombre());
    QString icono;
    localizador->GetMapInfoMimeSourceIcos(icono, 0);
    setWindowIcon(QIcon(icono));
    auto* columnas = m_rejilla->findChild<ZCMapRejillaTableView*>();
    // Columns that need 400 pixels give a minimum of 400; columns that need 900 give 640, and the
    // rest is scrolled.
    m_rejilla->setMinimumWidth(
        qMin(columnas ? columnas->CalculaAnchoOriginalMap() : m_rejilla->sizeHint().width(), anchoMaximo));
    if (columnas)
        columnas->SetSiempreColoresActivos(); // people type beside it
    auto* columna = static_cast<QVBoxLayout*>(layout());
    columna->addWidget(m_rejilla, 100);
    auto* botones = new QDialogButtonBox;
    m_aceptar = botones->addButton(tr("Aceptar"), QDialogButtonBox::AcceptRole);
    // Otherwise Return could press this button and close the dialog without a record.
    botones->addButton(tr("Cerrar"), QDialogButtonBox::RejectRole)->setAutoDefault(false);
    connect(botones, &QDialogButtonBox::accepted, this, &ZCLocalizadorDlg::Acepta);
    connect(botones, &QDialogButtonBox::rejected, this, &QDialog::reject);
    columna->addWidget(botones);
    resize(sizeHint().width(), sizeHint().height() + m_rejilla->height() / 2);

    // Connected only now, so that filling the combo and choosing the name index start no searches.
    // The two calls at the end do the first one.
    connect(m_indices, QOverload<int>::of(&QComboBox::currentIndexChanged), this, &ZCLocalizadorDlg::OnIndiceChanged);
    // Other people's records come and go meanwhile.
    const auto hayOtras = [this] { m_hayLista = false; };
    // Only the flag falls. The list is fetched again by the next search, so the grid does not
    // change under the person's hands.
    connect(m_datos, &ZCMainSucursalRun::refrescoCache, this, hayOtras);
    connect(GetGestorProcesadores(), &ZCGestorProcesadores::fichasCambiadas, this, hayOtras);
    MuestraIndice();
    // Called directly and not through OnEspera, which would catch the error that the caller of
    // Init has to get.
    Busca();
    return true;
}

void ZCLocalizadorDlg::AddEntrada(const ZCMapObjeto* objeto)
{
    const IndiceBuscado indice(objeto, m_tabla);
    // Skipped before either container grows: GetEntrada uses the position in the combo as the
    // position in m_entradas.
    if (!indice.GetIndice())
        return;
    // If the form cannot be built, the pointer is null and the entry works with the line of text
    // instead.
    ZCPVControl* formulario = indice.GetFormulario() ? CreaFormulario(indice) : nullptr;
    m_entradas.push_back({indice, formulario});
    QString icono;
    indice.GetIndice()->GetMapInfoMimeSourceIcos(icono, 16);
    m_indices->addItem(QIcon(icono), indice.GetIndice()->GetNombre());
}

ZCPVControl* ZCLocalizadorDlg::CreaFormulario(const IndiceBuscado& indice)
{
    const ZCMapObjeto* objeto = indice.GetFormulario();
    ZCIdentificadorRef tabla;
    // Owns the processor until the view takes it, so the early returns below delete it.
    std::unique_ptr<ZCProcesador> suyo;
    switch (objeto->GetOrigen(tabla)) {
    case odFicha: suyo.reset(m_procesador->CrearProcesadorFicha(tabla)); break;
    case odNinguno: suyo.reset(m_procesador->CrearProcesadorSinOrigen(objeto)); break;
    // A form on a list has no single record to type the keys into, so it gets no processor.
    case odLista: break;
    }
    if (!suyo)
        return nullptr;
    suyo->InitObjetoMain(objeto);
    suyo->SetDatosVariablesFrom(m_procesador);
    if (auto* ficha = qobject_cast<ZCProcesadorFicha*>(suyo.get())) {
        try {
            indice.PonFijas(*m_procesador, *ficha);
        } catch (const QString&) {
            // Told to whoever searches with this index.
        }
    }
    const CreadorVista crea = GetCreadorVista(moFormulario);
    ZCPVControl* vista = crea ? crea(objeto, this) : nullptr;
    if (!vista)
        return nullptr;
    if (auto* formulario = dynamic_cast<VistaDeFicha*>(vista))
        formulario->SetSoloEdicion(true);
    // After release() the processor is the view's concern, so on failure only the view is deleted
    // here.
    if (!vista->InitProcesador(suyo.release())) {
        delete vista;
        return nullptr;
    }
    m_paginas->addWidget(vista);
    connect(vista, &ZCPVControl::contenidoChanged, this, &ZCLocalizadorDlg::OnCambio);
    // Queued, so that the form finishes handling its button before the dialog closes.
    connect(vista, &ZCPVControl::aceptado, this, &ZCLocalizadorDlg::Acepta, Qt::QueuedConnection);
    connect(vista, &ZCPVControl::cancelado, this, &QDialog::reject, Qt::QueuedConnection);
    for (const int tecla : {Qt::Key_Return, Qt::Key_Enter}) {
        auto* atajo = new QShortcut(tecla, vista, nullptr, nullptr, Qt::WidgetWithChildrenShortcut);
        connect(atajo, &QShortcut::activated, this, &ZCLocalizadorDlg::Acepta);
        // When another shortcut claims the same key, Qt emits this signal instead of activated;
        // without it Return would then do nothing.
        connect(atajo, &QShortcut::activatedAmbiguously, this, &ZCLocalizadorDlg::Acepta);
    }
    return vista;
}

// Null while the combo has no current entry, as with a locator without usable indexes.
const ZCLocalizadorDlg::Entrada* ZCLocalizadorDlg::GetEntrada() const
{
    const int i = m_indices->currentIndex();
    return i >= 0 && size_t(i) < m_entradas.size() ? &m_entradas[size_t(i)] : nullptr;
}

// Null for the line of text, and also for a form without origin, whose processor has no record.
// Busca still takes the variables from such a form.
ZCProcesadorFicha* ZCLocalizadorDlg::GetTecleado(const Entrada& entrada) const
{
    return entrada.formulario ? qobject_cast<ZCProcesadorFicha*>(entrada.formulario->GetProcesadorInterno()) : nullptr;
}

void ZCLocalizadorDlg::MuestraIndice()
{
    m_espera.stop();
    // List and find belong to the index shown before. If the flag stayed, Busca would look in the
    // old list whenever both indexes have the same beginning of keys.
    m_hayLista = m_aMano = false;
    m_hallada = {};
    // An error of the new index is told even if it reads like the last one of the old index.
    m_dicho.clear();
    m_reparo->clear();
    const Entrada* entrada = GetEntrada();
    if (!entrada)
        return;
    m_paginas->setCurrentIndex(entrada->formulario ? m_paginas->indexOf(entrada->formulario) : 0);
    m_aceptar->setVisible(!entrada->formulario || !TieneAceptar(entrada->indice.GetFormulario()));
    // Where people type.
    if (entrada->formulario)
        QMetaObject::invokeMethod(entrada->formulario, "setFocusToFirst");
    else
        m_texto->setFocus();
}

void ZCLocalizadorDlg::OnIndiceChanged()
{
    MuestraIndice();
    // A change of index is a single act, so its search does not wait for the pause.
    OnEspera();
}

/// A formula that fails finds nothing; each key would tell it again.
void ZCLocalizadorDlg::OnEspera()
{
    Puerta([this] {
        try {
            Busca();
            m_dicho.clear();
        } catch (const QString& error) {
            // After a failure the grid is emptied and the find forgotten, so that Return cannot
            // take a row left from an earlier search. The list is fetched anew next time.
            m_hayLista = false;
            m_hallada = {};
            if (m_rejilla && m_lista)
                PonLista({});
            // The first failure finds m_dicho empty and is thrown on to Puerta; the same error
            // after the next key equals m_dicho and stays silent. A search that succeeds clears
            // m_dicho, so a later failure is told again.
            if (std::exchange(m_dicho, error) != error)
                throw;
        }
    });
}

/// After the last change; an empty line starts nothing.
void ZCLocalizadorDlg::OnCambio()
{
    m_reparo->clear();
    const Entrada* entrada = GetEntrada();
    if (entrada && (entrada->formulario || !m_texto->text().isEmpty()))
        m_espera.start();
    else
        m_espera.stop();
}

void ZCLocalizadorDlg::PonLista(const ZCTabladir& lista)
{
    if (auto* vista = dynamic_cast<VistaDeLista*>(m_rejilla.data()))
        vista->SetTabladir(lista);
    else
        m_lista->SetTabladir(lista);
}

void ZCLocalizadorDlg::Busca()
{
    const Entrada* entrada = GetEntrada();
    if (!entrada || !m_rejilla || !m_lista)
        return;
    const IndiceBuscado& indice = entrada->indice;
    ZCProcesadorFicha* tecleado = GetTecleado(*entrada);
    // The formulas of the index are computed with m_procesador, so it needs the form's variables
    // before the keys are worked out.
    if (entrada->formulario)
        m_procesador->SetDatosVariablesFrom(entrada->formulario->GetProcesadorInterno());
    // With words the list itself is the result, so it is built anew for each search and m_hayLista
    // plays no part.
    if (indice.EsDePalabras()) {
        const QString palabras = tecleado ? indice.Palabras(*m_procesador, *tecleado) : m_texto->text();
        ZCTabladir lista;
        indice.ListaPalabras(*m_datos, palabras, lista);
        PonLista(lista);
        // The question for another match is only stored here and asked by EsLaPedida if needed. It
        // copies list and words but refers to the index, which is sound because m_entradas does
        // not grow after Init has filled it; m_hallada is read when the question is asked.
        Senala(indice.BuscaEn(lista, *m_datos, palabras),
               [=, &indice] { return indice.HayOtraEn(lista, *m_datos, palabras, m_hallada); });
        return;
    }
    // The list is fetched when its index or the fixed part of its keys changes; typing only looks for a place in it.
    const QByteArray comienzo = indice.Comienzo(*m_procesador);
    if (!m_hayLista || comienzo != m_comienzo) {
        ZCTabladir lista;
        // If the list could not be had, the flag stays false and the next search tries again.
        m_hayLista = indice.Lista(*m_datos, comienzo, lista);
        m_comienzo = comienzo;
        PonLista(lista);
    }
    // The list is shown, but with nothing typed there is no place to look for in it.
    if (!entrada->formulario && m_texto->text().isEmpty())
        return;
    QList<ZCDato> valores =
        tecleado ? indice.Valores(*m_procesador, *tecleado) : indice.Valores(*m_procesador, m_texto->text());
    // A text that gives no values is not searched for; a form is, even with empty values.
    FichaBuscada hallada = tecleado || !valores.isEmpty() ? indice.Busca(*m_datos, valores) : FichaBuscada();
    // A second try, only when the first finds nothing like the keys and AgrupaComoGuardado returns
    // true. The question stored below copies the values after this step, so it asks with the same
    // ones as the last search.
    if (!hallada.parecido && indice.AgrupaComoGuardado(*m_datos, valores))
        hallada = indice.Busca(*m_datos, valores);
    Senala(hallada, [=, &indice] { return indice.HayOtra(*m_datos, valores, m_hallada); });
}

void ZCLocalizadorDlg::BuscaYa()
{
    // Stopped first, or the same search would run again when the pause ends.
    m_espera.stop();
    OnEspera();
}

void ZCLocalizadorDlg::Senala(const FichaBuscada& hallada, std::function<bool()> hayOtra)
{
    // The clock restarts when the find is another record, is not like the keys, or the person had
    // moved away. If two keys in a row find record 12, the second leaves the clock running, since
    // the row has been in view all along. The exchange stands first so that the mark is cleared
    // whatever the other conditions say.
    if (std::exchange(m_aMano, false) || hallada.n != m_hallada.n || !hallada.parecido)
        m_senalada.start();
    m_hallada = hallada;
    m_hayOtra = std::move(hayOtra);
    auto* vista = dynamic_cast<VistaDeLista*>(m_rejilla.data());
    // Without a record the grid stays where it is; EsLaPedida then refuses the row because it is
    // not the find.
    if (vista && hallada.n)
        vista->SelectDir(hallada.n);
}

bool ZCLocalizadorDlg::EsLaPedida()
{
    const zdir actual = m_lista->GetTabladir().at(m_rejilla->GetCurrentPundir());
    const bool vista = m_senalada.hasExpired(msParaVerla);
    if (m_aMano && (vista || m_hallada.parecido)) // who goes on from a row that he does not know goes astray
        return actual;
    const Entrada* entrada = GetEntrada();
    // What was typed names the row only if the grid still stands on the find and the find is like
    // the keys.
    if (!actual || actual != m_hallada.n || !m_hallada.parecido) {
        // With an empty line nothing was asked for, so Return is refused without a reproach.
        if (entrada && (entrada->formulario || !m_texto->text().isEmpty()))
            m_reparo->setText(
                tr("No está en \"%1\".").arg(m_indices->currentText()) +
                (m_indices->count() > 1 ? ' ' + tr("En los demás índices no se ha buscado.") : QString()));
        return false;
    }
    // A row in view for longer than msParaVerla is taken even if others match. With two matches,
    // Return 100 ms after the find is refused with a message; Return again at 400 ms finds the
    // clock still running and takes the row.
    if (vista)
        return true;
    const QPointer<ZCLocalizadorDlg> vive(this);
    bool hayOtra = false;
    // If the question fails or the dialog goes meanwhile, no row is taken, and no member may be
    // touched any more in the second case.
    if (!Puerta([&] { hayOtra = m_hayOtra(); }) || !vive)
        return false;
    if (hayOtra)
        m_reparo->setText(tr("Hay más de uno."));
    return !hayOtra;
}

// QDialog brings both accept() and reject() through here, so closing with either asks the grid
// first. The pointer is tested after the grid, whose answer may take the dialog away.
void ZCLocalizadorDlg::done(int resultado)
{
    const QPointer<ZCLocalizadorDlg> vive(this);
    if ((!m_rejilla || m_rejilla->PuedeCerrarse()) && vive)
        QDialog::done(resultado);
}

void ZCLocalizadorDlg::Acepta()
{
    const QPointer<ZCLocalizadorDlg> vive(this);
    const Entrada* entrada = GetEntrada();
    auto* ficha = entrada ? dynamic_cast<VistaDeFicha*>(entrada->formulario.data()) : nullptr;
    bool legible = true;
    if (ficha) // what stands in its controls comes into its record
        Puerta([&] { legible = ficha->doAltaModificacion(); });
    if (!legible || !vive)
        return;
    // A form is searched again even without a pending change, because doAltaModificacion may just
    // have brought a value into its record. Not after a move by hand: the search would lead the
    // grid away from the chosen row.
    if (m_espera.isActive() || (ficha && !m_aMano))
        BuscaYa();
    if (vive && m_rejilla && m_lista && EsLaPedida())
        accept();
}

/// The grid follows the keys while the text keeps the keyboard.
bool ZCLocalizadorDlg::MueveRejilla(int tecla)
{
    if (!RecorreFilas(tecla))
        return false;
    // The pending search comes first, so that the step starts from the row that the typed text
    // leads to.
    if (m_espera.isActive())
        BuscaYa();
    const auto* tabla = m_rejilla->findChild<ZCMapRejillaTableView*>();
    // Rows that fit in view, at least one: a viewport of 300 pixels with rows of 20 gives a page
    // of 15.
    const int pagina =
        tabla ? qMax(1, tabla->viewport()->height() / qMax(1, tabla->verticalHeader()->defaultSectionSize())) : 1;
    const unsigned int cuantas = m_lista->GetTabladir().count();
    const unsigned int actual = m_rejilla->GetCurrentPundir();
    // Without a current row the position lies outside the list; Down and the page keys then start
    // at the first row, and Up does nothing.
    const bool hay = actual < cuantas;
    int pos = 0;
    switch (tecla) {
    case Qt::Key_Up: pos = hay ? int(actual) - 1 : -1; break;
    case Qt::Key_Down: pos = hay ? int(actual) + 1 : 0; break;
    case Qt::Key_PageUp: pos = hay ? qMax(int(actual) - pagina, 0) : 0; break;
    default: pos = hay ? qMin(int(actual) + pagina, int(cuantas) - 1) : 0; break;
    }
    // Up from the first row gives -1, and Down from the last of 10 gives 10; both are dropped
    // here, as is 0 in an empty list.
    if (pos >= 0 && unsigned(pos) < cuantas)
        m_rejilla->SetCurrentPundir(unsigned(pos));
    // Set here because the focus is still in the text, so the grid's own signals do not count this
    // move. It has to follow BuscaYa, which clears the mark through Senala.
    m_aMano = true;
    m_reparo->clear();
    return true;
}

bool ZCLocalizadorDlg::eventFilter(QObject* objeto, QEvent* evento)
{
    if (objeto == m_texto && evento->type() == QEvent::KeyPress && m_rejilla && m_lista) {
        const int tecla = static_cast<QKeyEvent*>(evento)->key();
        if (tecla == Qt::Key_Return || tecla == Qt::Key_Enter) {
            // The key is consumed, so that the default button does not answer to it as well.
            Acepta();
            return true;
        }
        MueveRejilla(tecla);
    } else if (objeto != m_texto && evento->type() == QEvent::KeyPress && m_texto->isVisible()) {
        // Letters say what is looked for, wherever the keyboard is.
        const auto* tecla = static_cast<QKeyEvent*>(evento);
        // Combinations with Ctrl, Alt or Meta stay with the grid. Shift is not among them, so
        // capitals count as typing.
        const bool orden = tecla->modifiers() & (Qt::ControlModifier | Qt::AltModifier | Qt::MetaModifier);
        // A letter or digit passes; arrows have no text and Tab or Escape no printable one, so
        // they keep their meaning in the grid.
        if (!orden && !tecla->text().isEmpty() && tecla->text().at(0).isPrint()) {
            m_texto->setFocus();
            // The key comes back into this filter with m_texto as its object and goes through to
            // the line, so the first letter is not lost.
            QCoreApplication::sendEvent(m_texto, evento);
            return true;
        }
    }
    return QDialog::eventFilter(objeto, evento);
}

ZCProcesadorFicha* ZCLocalizadorDlg::CrearProcesadorFichaSalida()
{
    ZCProcesadorFicha* salida = m_procesador->CrearProcesadorFicha(m_tabla->GetFullID());
    // The row is read from the grid, so this has to run before the dialog is deleted. Without a
    // row the number is 0 and the record is left unread.
    const zdir n = m_rejilla && m_lista ? m_lista->GetTabladir().at(m_rejilla->GetCurrentPundir()) : 0;
    if (salida && n)
        salida->GetFicha()->Leer(n);
    return salida;
}

#include "moc_ZCLocalizadorDlg.cpp"
