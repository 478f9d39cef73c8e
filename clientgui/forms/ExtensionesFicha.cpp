/*
 * Finds, reads, writes and deletes the records that extend the main record of a form. They come
 * from a link field of the main record, from a process whose result is kept in m_deProceso, or
 * from a table asked for by the program and remembered in m_deTabla. Inicia has to run before the
 * process records can be found. GetLista joins the three kinds, and most other methods work on
 * that list and then repeat themselves on the nested pages. Writing and deleting are split into a
 * part before the main record and a part after it, with the actual call handed to an Escritor.
 */
#include "clientgui/forms/ExtensionesFicha.h"

#include "clientgui/forms/ZCPVControlFormulario.h"
#include "clientgui/runner/TransaccionVista.h"
#include "clientgui/session/records/ZCClientCalculador.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/formula/ZCCalculador.h"
#include "core/kinds/Comun.h"
#include "core/kinds/FichaExtension.h"
#include "core/kinds/Tabla.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"

ExtensionesFicha::ExtensionesFicha(ZCPVControlFormulario& formulario) : m_formulario(formulario) {}
ExtensionesFicha::~ExtensionesFicha() = default;

// A dir of zero means that the record is not stored yet. Escribe chooses between Agregar and
// Modificar by this.
bool ExtensionesFicha::EsNueva(const ZCFicha& ficha) { return !ficha.GetRegistro()->GetDir(); }

// Positions of the parent codes, followed by that of the code itself: parents 0 and 1 with the
// code at 2 give 0, 1, 2. Without a code field the list is empty.
static QVector<int> CamposDelCodigo(const ZCDisenoTabla& diseno)
{
    const int codigo = diseno.GetCampoCodigo();
    return codigo < 0 ? QVector<int>() : diseno.GetPadresCodigo() + QVector<int>{codigo};
}

// Gives the extension the code of the main record without losing what was typed in its other
// fields. False only when the main record has no link field for that table.
bool ExtensionesFicha::PonCodigo(ZCFicha& principal, ZCFicha& extension)
{
    const ZCIdentificadorPrimario campo =
        principal.GetIdCampoPunteroParaTablaExtension(extension.GetTabla()->GetFullID());
    if (campo.IsEmpty())
        return false;
    const int i = principal.GetRegistro()->GetDiseno().PosicionCampo(campo);
    ZCRegistro& registro = *extension.GetRegistro();
    // This copy tells whether the code changes anything, and holds the typed values while the
    // change handlers run.
    const ZCRegistro tecleada(registro);
    ZCFicha::CampoToRegistroMaestro(*principal.GetRegistro(), i, registro);
    if (registro.GetBuffer() == tecleada.GetBuffer())
        return true;
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    const QVector<int> codigo = CamposDelCodigo(diseno);
    // A new code may bring new values for other fields, so the handlers run before the typed
    // values are put back.
    for (const int suyo : codigo)
        extension.OnChangeCampo(suyo);
    for (int j = 0; j < diseno.NumeroCampos(); ++j) {
        QByteArray bytes;
        // Only plain fields outside the code that were really changed go back; the others keep
        // what the handlers gave them.
        if (diseno.GetCampo(j).EsObjeto() || codigo.contains(j) || !tecleada.HaCambiado(j))
            continue;
        tecleada.GetCampoBuffer(j, bytes);
        registro.SetCampoFromBuffer(j, bytes);
    }
    // Once more, so that the code is that of the main record whatever the steps above have left
    // there.
    ZCFicha::CampoToRegistroMaestro(*principal.GetRegistro(), i, registro);
    return true;
}

/// Object values have no old one to compare with.
static bool EsContenidoInicial(ZCFicha& ficha, const ZCDisenoTabla::Campo& campo, const ZCCampoObjeto& valor)
{
    // Both sides are compared as text, with the formula calculated now. A field without such a
    // formula never counts as initial.
    QString texto;
    valor.GetTexto(texto);
    return !campo.contenidoInicial.isEmpty() &&
           texto == ficha.GetCalculador()->Calcular(campo.contenidoInicial).GetTexto();
}

// Whether there is something worth storing. For a stored record any change will do. A new one
// needs a changed field and also a field that is not empty: if its only value, 5, was cleared, it
// has changed but is empty, and is not written.
bool ExtensionesFicha::SeHaEscrito(ZCFicha& ficha)
{
    const ZCRegistro& registro = *ficha.GetRegistro();
    if (!EsNueva(ficha))
        return registro.HaCambiado();
    const ZCDisenoTabla& diseno = registro.GetDiseno();
    // In an extension table the code comes from the main record, so it does not count as typed. In
    // other tables it does.
    const QVector<int> codigo =
        GetTipoTabla(ficha.GetTabla()) == ttExtension ? CamposDelCodigo(diseno) : QVector<int>();
    bool escrita = false, vacia = true;
    for (int i = 0; i < diseno.NumeroCampos(); ++i) {
        const ZCDisenoTabla::Campo& campo = diseno.GetCampo(i);
        const ZCCampoObjeto* valor = campo.EsObjeto() ? registro.GetCampoObjeto(campo.id) : nullptr;
        if (codigo.contains(i))
            continue;
        // Object values can be marked as modified just by receiving their initial contents, so
        // those are ruled out.
        escrita = escrita ||
                  (valor ? valor->IsModified() && !EsContenidoInicial(ficha, campo, *valor) : registro.HaCambiado(i));
        vacia = vacia && (valor ? valor->IsEmpty() : registro.IsEmpty(i));
    }
    return escrita && !vacia;
}

// Finding them

std::unique_ptr<ZCFicha> ExtensionesFicha::Ejecuta(const ZCMapObjeto* extension) const
{
    // Every call runs the process anew and hands over a record that the caller owns. Null when
    // there is no such process or its result is not a single record.
    const ZCMapObjeto* proceso = GetEstibador()->GetObjeto(moProceso, GetIdProcesoFichaExtension(extension));
    if (!proceso)
        return nullptr;
    ZCProcesador* suyo = m_formulario.GetProcesadorInterno();
    auto* deFicha = qobject_cast<ZCProcesadorFicha*>(suyo);
    // The process starts from the record of the form if there is one, through a duplicate, so that
    // the form's own processor is left as it is.
    const std::unique_ptr<ZCProcesador> procesador(deFicha ? deFicha->DuplicarProcesadorConMismaFicha()
                                                           : suyo->CrearProcesadorSinOrigen(proceso));
    procesador->InitObjetoMain(proceso);
    // Without this the process would not work in the transaction that the form has open.
    PrestaTransaccion(*procesador, m_formulario.GetTransaccionEnCurso());
    TransaccionVista::Vigila(m_formulario, [&] { procesador->EjecutarProceso(proceso, &m_formulario, nullptr); });
    // The result is taken out of the processor, so that it has one owner.
    const std::unique_ptr<ZCProcesador> salida(std::exchange(procesador->m_pProcesadorSalida, nullptr));
    if (!salida || !salida->GetFicha() || salida->m_eOrigen != odFicha)
        return nullptr;
    // A record of its own: the processor goes.
    const std::unique_ptr<ZCProcesadorFicha> otro(suyo->CrearProcesadorFicha(salida->GetFicha()));
    ZCFicha& ficha = *otro->GetFicha();
    ficha.InitContenidos();
    // The initial contents are kept before the result covers them. They become the old values of a
    // new record, against which SeHaEscrito then sees what the process has filled in.
    const QByteArray inicial = ficha.GetRegistro()->GetBuffer();
    ficha.CopyFrom(salida->GetFicha());
    if (EsNueva(ficha)) // the process has written what differs
        ficha.GetRegistro()->SetBufferOnlyVie(inicial);
    // The processor gives the record up here, as it is destroyed on return while the record lives
    // on.
    otro->m_fichaExterna = true;
    return std::unique_ptr<ZCFicha>(std::exchange(otro->m_ficha, nullptr));
}

// Connects a record to the form, and makes it known to the calculator if it has an id. Records
// found by table come with an empty id and are only connected.
void ExtensionesFicha::Atiende(const ZCIdentificadorPrimario& id, ZCFicha* ficha)
{
    auto* deCliente = qobject_cast<ZCClientFicha*>(ficha);
    if (!deCliente)
        return;
    auto* calculador = qobject_cast<ZCClientCalculador*>(m_formulario.GetProcesadorInterno()->m_pCalculador);
    if (calculador && !id.IsEmpty())
        calculador->AddFichaExtension(id, deCliente);
    // The same record can be reached through several extension objects; it must not be connected
    // twice.
    QObject::connect(deCliente, SIGNAL(dirChanged()), &m_formulario, SLOT(onDirChangedFichaExtension()),
                     Qt::UniqueConnection);
}

// Running this again would replace the process records and destroy those that controls and
// formulas still point to; Renueva is for that case.
void ExtensionesFicha::Inicia()
{
    for (const ZCMapObjeto* extension : GetObjetosPorID(m_formulario.GetFormulario(), moFichaExtension)) {
        const ZCIdentificadorPrimario& id = extension->GetIdentificador();
        // Before the call to GetFicha below, which looks for the record in this map.
        if (GetModoFichaExtension(extension) == extProceso)
            m_deProceso[id] = Ejecuta(extension);
        Atiende(id, GetFicha(extension));
    }
}

// Runs the processes again. When one yields nothing, its record keeps the contents it had.
void ExtensionesFicha::Renueva()
{
    for (const ZCMapObjeto* extension : GetObjetosPorID(m_formulario.GetFormulario(), moFichaExtension)) {
        // The record stays, with other contents: controls and formulas know it.
        ZCFicha* ficha = GetModoFichaExtension(extension) == extProceso ? GetFicha(extension) : nullptr;
        const std::unique_ptr<ZCFicha> nueva(ficha ? Ejecuta(extension) : nullptr);
        if (nueva)
            ficha->CopyFrom(nueva.get());
    }
}

void ExtensionesFicha::Lee()
{
    // Called for its effect, not its result: building the list goes through each link and prepares
    // the record behind it.
    GetTodas(); // each is read when somebody asks for it
}

// Looks for extensions that have been stored by somebody else in the meantime, and shows them in
// place of new ones in which nothing was typed. True if at least one was found.
bool ExtensionesFicha::TomaNuevas()
{
    bool alguna = false;
    for (ZCFicha* ficha : GetTodas()) {
        const auto* extension = qobject_cast<ZCClientFicha*>(ficha);
        if (!extension || !EsNueva(*extension) || SeHaEscrito(*ficha))
            continue;
        // The search works on a copy, so that the record on show stays untouched when nothing is
        // found.
        ZCClientFicha escrita(*extension);
        QByteArray clave;
        if (escrita.BuscaLeeCodigoFromCache(clave)) {
            ficha->CopyFrom(&escrita);
            alguna = true;
        }
    }
    return alguna;
}

void ExtensionesFicha::Descarta()
{
    for (ZCFicha* ficha : GetTodas()) {
        ZCPVControlFormulario::VuelveALoGuardado(*ficha->GetRegistro());
        // The link fields may have gone back to other values, so the records behind them are
        // checked again.
        ficha->CheckAllFichasMaestros();
    }
}

// Turns a stored extension into a new one with the same contents, here and in the nested pages, so
// that the next write adds it.
void ExtensionesFicha::DaPorNueva(ZCFicha& ficha)
{
    for (const Suya& suya : GetLista()) {
        if (suya.ficha != &ficha)
            continue;
        // Init below clears the record, so what is on show is put aside first.
        const ZCRegistro mostrada(*ficha.GetRegistro());
        if (!suya.enlace.IsEmpty()) { // the link begins a new one, as if there had never been any
            ficha.Init();
            m_formulario.GetFicha()->TicarMaestroOrInitContenidosMaestro(suya.enlace);
        }
        *ficha.GetRegistro() = mostrada;
        // After the contents have been put back, as the copy was taken from a record that still
        // had its dir.
        ficha.GetRegistro()->SetDir(0);
    }
    m_formulario.RecorreFormularios(
        [&ficha](ZCPVControlFormulario* pagina) { pagina->GetExtensiones().DaPorNueva(ficha); });
}

ZCFicha* ExtensionesFicha::GetFicha(const ZCMapObjeto* extension) const
{
    // Null until Inicia has run, and also when the process gave no record.
    if (GetModoFichaExtension(extension) == extProceso) {
        const auto i = m_deProceso.find(extension->GetIdentificador());
        return i == m_deProceso.end() ? nullptr : i->second.get();
    }
    ZCFicha* ficha = m_formulario.GetFicha();
    return ficha ? ficha->TicarMaestroOrInitContenidosMaestro(GetCampoPunteroFichaExtension(extension)) : nullptr;
}

// For a table that no extension object of the form needs to mention. The first call links the
// record back to the main one and remembers the field, and from then on GetLista includes it. Null
// without a main record or a link field for the table.
ZCFicha* ExtensionesFicha::GetFichaDeTabla(const ZCIdentificadorRef& tabla)
{
    ZCFicha* principal = m_formulario.GetFicha();
    const ZCIdentificadorPrimario campo =
        principal ? principal->GetIdCampoPunteroParaTablaExtension(tabla) : ZCIdentificadorPrimario();
    ZCFicha* ficha = campo.IsEmpty() ? nullptr : principal->TicarMaestroOrInitContenidosMaestro(campo);
    if (ficha && !m_deTabla.contains(tabla)) {
        ficha->InitFichaMaestroExterna(ZCIdentificadorPrimario("ID"), principal);
        m_deTabla.insert(tabla, campo);
        Atiende({}, ficha);
    }
    return ficha;
}

QVector<ExtensionesFicha::Suya> ExtensionesFicha::GetLista() const
{
    QVector<Suya> lista;
    ZCFicha* principal = m_formulario.GetFicha();
    for (const ZCMapObjeto* extension : GetObjetosPorID(m_formulario.GetFormulario(), moFichaExtension)) {
        // The link stays empty for the other modes. Later code takes an empty link to mean that
        // the main record has no field to be updated.
        const ZCIdentificadorPrimario enlace = GetModoFichaExtension(extension) == extCampoPuntero
                                                   ? GetCampoPunteroFichaExtension(extension)
                                                   : ZCIdentificadorPrimario();
        // The page of an extension can show the main record, too, which the form around it stores.
        ZCFicha* ficha = GetFicha(extension);
        if (ficha && ficha != m_formulario.GetFormularioPrincipal()->GetFicha())
            lista.append({ficha, extension, enlace});
    }
    // These have no extension object. The null pointer in its place is what SeGuarda, EscribeParte
    // and EliminaParte test for.
    for (const ZCIdentificadorPrimario& campo : m_deTabla)
        if (ZCFicha* ficha = principal->TicarMaestroOrInitContenidosMaestro(campo))
            lista.append({ficha, nullptr, campo});
    return lista;
}

QList<ZCFicha*> ExtensionesFicha::GetDeTablas() const
{
    QList<ZCFicha*> fichas;
    for (const ZCIdentificadorPrimario& campo : m_deTabla)
        if (ZCFicha* ficha = m_formulario.GetFicha()->TicarMaestroOrInitContenidosMaestro(campo))
            fichas.append(ficha);
    return fichas;
}

// Only those of this form, without the nested pages. Unlike GetLista it does not leave out the
// main record when an extension shows it.
QList<ZCFicha*> ExtensionesFicha::GetSuyas() const
{
    QList<ZCFicha*> fichas;
    for (const ZCMapObjeto* extension : GetObjetosPorID(m_formulario.GetFormulario(), moFichaExtension))
        if (ZCFicha* ficha = GetFicha(extension))
            fichas.append(ficha);
    return fichas + GetDeTablas();
}

// Includes the nested pages at any depth. A record shown in several places appears several times.
QList<ZCFicha*> ExtensionesFicha::GetTodas() const
{
    QList<ZCFicha*> fichas;
    for (const Suya& suya : GetLista())
        fichas.append(suya.ficha);
    m_formulario.RecorreFormularios(
        [&fichas](ZCPVControlFormulario* pagina) { fichas += pagina->GetExtensiones().GetTodas(); });
    return fichas;
}

// Writing them with the main record

bool ExtensionesFicha::SeGuarda(const Suya& suya, Operacion operacion)
{
    // Two things decide: what happens to the main record and what would happen to this one. A new
    // extension of a main record being modified needs permission for Alta within Modificacion.
    const bool nueva = EsNueva(*suya.ficha);
    // One of an extension table is created by itself.
    return suya.extension ? hayPermisoOperacionFichaExtension(suya.extension, operacion, nueva ? Alta : Modificacion)
                          : !nueva;
}

bool ExtensionesFicha::HayQueEscribir(const Suya& suya, Operacion operacion)
{
    return SeGuarda(suya, operacion) && SeHaEscrito(*suya.ficha);
}

// The caller starts hallada as false; it becomes true once the record turns up in a list, whether
// or not it can be typed in.
bool ExtensionesFicha::PuedeTeclearse(const ZCFicha& ficha, Operacion operacion, bool& hallada) const
{
    bool puede = false;
    for (const Suya& suya : GetLista()) {
        if (suya.ficha != &ficha)
            continue;
        hallada = true;
        // A new record without a link can be typed in even if it will not be stored.
        puede = puede || (SeGuarda(suya, operacion) && !m_formulario.GetFormularioPrincipal()->EsSoloSuFicha()) ||
                (suya.enlace.IsEmpty() && EsNueva(ficha));
    }
    m_formulario.RecorreFormularios([&](ZCPVControlFormulario* pagina) {
        puede = puede || pagina->GetExtensiones().PuedeTeclearse(ficha, operacion, hallada);
    });
    return puede;
}

bool ExtensionesFicha::PuedeTeclearse(const ZCFicha& ficha) const
{
    bool hallada = false;
    // The order matters: the call sets hallada before it is read. A record that no list knows is
    // not restricted here.
    return &ficha == m_formulario.GetFicha() ||
           PuedeTeclearse(ficha, m_formulario.GetDir() ? Modificacion : Alta, hallada) || !hallada;
}

QList<ZCFicha*> ExtensionesFicha::GetPorEscribir() const
{
    return GetPorEscribir(m_formulario.GetDir() ? Modificacion : Alta);
}

// Nested pages receive the operation of this form rather than working it out from their own
// record.
QList<ZCFicha*> ExtensionesFicha::GetPorEscribir(Operacion operacion) const
{
    QList<ZCFicha*> fichas;
    for (const Suya& suya : GetLista())
        if (HayQueEscribir(suya, operacion))
            fichas.append(suya.ficha);
    m_formulario.RecorreFormularios(
        [&](ZCPVControlFormulario* pagina) { fichas += pagina->GetExtensiones().GetPorEscribir(operacion); });
    return fichas;
}

bool ExtensionesFicha::Escribe(ZCFicha& ficha, const Escritor& escribe, const ZCIdentificadorPrimario& enlace)
{
    const bool nueva = EsNueva(ficha);
    ZCFicha* principal = m_formulario.GetFicha();
    // The code of the main record may have been typed or assigned since the extension was
    // prepared, so it is fetched just before adding.
    if (nueva && principal)
        PonCodigo(*principal, ficha);
    const QString error = nueva ? tr("Error al dar alta de ficha de: %1") : tr("Error al modificar ficha de: %1");
    if (!escribe(ficha, error.arg(ficha.GetTabla()->GetNombre()),
                 [&](unsigned int trn) { return nueva ? ficha.Agregar(trn) : ficha.Modificar(trn); }))
        return false;
    // A new record has its dir only after the write, so the link in the main record is set now. It
    // reaches the server when the main record is written next.
    const int i = enlace.IsEmpty() ? -1 : principal->GetRegistro()->GetDiseno().PosicionCampo(enlace);
    if (i >= 0)
        principal->SetMaestro(i, &ficha);
    return true;
}

// Writes the extensions that go first, then the main record, then the rest, and stops at the first
// failure. The function for the main record is called twice, so it must cope with a record that
// the first round has already added.
bool ExtensionesFicha::Escribe(Operacion operacion, const Escritor& escribe, const std::function<bool()>& principal)
{
    const ZCRegistro* registro = m_formulario.GetFicha() ? m_formulario.GetFicha()->GetRegistro() : nullptr;
    const int codigo = registro ? registro->GetDiseno().GetCampoCodigo() : -1;
    // Worked out once, before anything is written. The first write may fill the code in, and an
    // extension must not change sides between the two rounds.
    const bool sinCodigo = codigo >= 0 && registro->IsEmpty(codigo);
    const auto todas = [&] {
        return EscribeParte(operacion, true, sinCodigo, escribe) && principal() &&
               EscribeParte(operacion, false, sinCodigo, escribe);
    };
    // If an extension is added after the main record, the first round stores the main record with
    // an empty link. Escribe then sets the link, and the second round stores it.
    return todas() && todas(); // links to those that are new by now
}

bool ExtensionesFicha::EscribeParte(Operacion operacion, bool antes, bool sinCodigo, const Escritor& escribe)
{
    for (const Suya& suya : GetLista()) {
        // An extension table takes its code from the main record. While that is still empty, its
        // record has to wait until after it, even if it is set to go first.
        const bool previa = suya.extension && EsPreFichaExtensionOnOperacion(suya.extension, operacion) &&
                            !(sinCodigo && GetTipoTabla(suya.ficha->GetTabla()) == ttExtension);
        if (previa == antes && HayQueEscribir(suya, operacion) && !Escribe(*suya.ficha, escribe, suya.enlace))
            return false;
    }
    bool bien = true;
    m_formulario.RecorreFormularios([&](ZCPVControlFormulario* pagina) {
        // Once one page has failed, the remaining ones are passed over without writing.
        bien = bien && pagina->GetExtensiones().EscribeParte(operacion, antes, sinCodigo, escribe);
    });
    return bien;
}

// Deletes one record. With siSobra, a refusal because of errorFichaTieneHistoricos counts as
// success and the record stays.
bool ExtensionesFicha::Elimina(ZCFicha& ficha, const Escritor& escribe, bool siSobra)
{
    const zdir dir = ficha.GetRegistro()->GetDir();
    return escribe(
        ficha, tr("Error al eliminar ficha de: %1").arg(ficha.GetTabla()->GetNombre()), [&](unsigned int trn) {
            // A record that is already gone counts as deleted. Any other failure to read leads on
            // to the locked read, which then decides.
            const bool falta = !ficha.Leer(dir) && ficha.GetRegistro()->GetError() == ErrorZatp::errorFichaInexistente;
            return falta || (ficha.LockLeer(dir, trn) &&
                             (ficha.Eliminar(trn) ||
                              (siSobra && ficha.GetRegistro()->GetError() == ErrorZatp::errorFichaTieneHistoricos)));
        });
}

// One round is enough here, as no links have to be stored afterwards.
bool ExtensionesFicha::Elimina(const Escritor& escribe, const std::function<bool()>& principal)
{
    return EliminaParte(true, escribe) && principal() && EliminaParte(false, escribe);
}

bool ExtensionesFicha::EliminaParte(bool antes, const Escritor& escribe)
{
    // Those of extension tables go with the main record by themselves.
    for (const Suya& suya : GetLista()) {
        // As long as the main record points to another one, that cannot go.
        const bool enlazada = !suya.enlace.IsEmpty() && GetTipoTabla(suya.ficha->GetTabla()) != ttExtension;
        // A linked record goes after the main one even if it is set to go first: with antes true
        // the comparison fails, with antes false it holds. New records have nothing to delete, and
        // those without an extension object are skipped.
        if (suya.extension && !EsNueva(*suya.ficha) &&
            (!enlazada && EsPreFichaExtensionOnOperacion(suya.extension, Baja)) == antes &&
            hayPermisoOperacionFichaExtension(suya.extension, Baja, Baja) && !Elimina(*suya.ficha, escribe, enlazada))
            return false;
    }
    bool bien = true;
    m_formulario.RecorreFormularios(
        [&](ZCPVControlFormulario* pagina) { bien = bien && pagina->GetExtensiones().EliminaParte(antes, escribe); });
    return bien;
}
