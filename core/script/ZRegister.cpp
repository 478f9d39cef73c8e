/*
 * Wraps one record of a table for scripts and QML pages. Nearly every call passes through
 * ConFicha, which yields a neutral value when there is no record and otherwise runs the work
 * inside LlamadaScript with the exception slot from Aparcada. Searches go through Busca; writes go
 * through Opera, which needs the transaction number of the main processor and leaves its outcome
 * in m_error. A search in vain leaves a snapshot that Escribe keeps up to date and a later add
 * uses to fill in initial contents. Masters, extensions and the plural list are owned here, so
 * pointers handed out die when the related records are dropped.
 */
#include "core/script/ZRegister.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/Historico.h"
#include "core/kinds/Indice.h"
#include "core/model/ZCImagen.h"
#include "core/process/PerdidasDeRun.h"
#include "core/process/ZCProcesadorFicha.h"
#include "core/process/ZCProcesadorLista.h"
#include "core/process/ZCTransaccionException.h"
#include "core/records/ZCFichaEnlaces.h"
#include "core/script/ProcesoDeScript.h"
#include "core/script/RegistraClaseScript.h"
#include "core/script/ZCZintraRegisterListObjectForScript.h"
#include "core/script/ZCZintraRootObjectForScript.h"
#include "core/store/ZCMapEstibador.h"
#include "core/values/ErroresZatp.h"
#include "core/values/Lectura.h"
#include "core/values/ZCGestorMensajes.h"

#include <QCoreApplication>
#include <QScriptEngine>

// Starts without a processor: until InitTable makes one, calls through ConFicha give neutral
// values. The processor made later is deleted here, hence the ownership flag.
ZRegister::ZRegister(ZCZintraRootObjectForScript* raiz)
    : ZCZintraObjectForScript(nullptr), m_raiz(raiz), m_bPropietario(true)
{
    EsDeCpp(this);
    if (raiz)
        connect(raiz, &ZCZintraRootObjectForScript::signalTransaccionDeshecha, this, &ZRegister::OlvidaMaestros);
}

// Leaves m_raiz null, and that is what makes InitTable keep this processor instead of replacing
// it.
ZRegister::ZRegister(ZCProcesadorFicha* procesador)
    : ZCZintraObjectForScript(nullptr), m_procesador(procesador), m_bPropietario(false)
{
    EsDeCpp(this);
}

ZRegister::~ZRegister() { Suelta(); }

void ZRegister::registra(QScriptEngine* motor)
{
    qRegisterMetaType<ZCImagen*>();
    RegistraClaseScript<ZRegister>(motor, "ZRegister", NuevoDeRaiz<ZRegister>);
    // Its readers are those of the class above.
    RegistraObjetoConDuenoScript<ZRegister, QScriptEngine::ExcludeDeleteLater>(motor);
}

ZCCalculador* ZRegister::GetCalculador() const { return m_procesador ? m_procesador->m_pCalculador : nullptr; }

// All records under one main processor share its slot, so an exception parked by a master is found
// by the whole run. The member of this object serves only while there is no processor.
std::exception_ptr& ZRegister::Aparcada()
{
    return m_procesador ? m_procesador->GetProcesadorPrincipal()->m_excepcionScript : m_excepcionScript;
}

template<class F>
auto ZRegister::ConFicha(F f) -> decltype(f(std::declval<ZCFicha&>()))
{
    ZCFicha* ficha = m_procesador ? m_procesador->GetFicha() : nullptr;
    // decltype does not evaluate its operand, so the null pointer is not followed here. The result
    // is a value-initialised one: false, null, an empty array, or nothing for void.
    if (!ficha || !ficha->GetRegistro())
        return decltype(f(*ficha))();
    return LlamadaScript(*this, Aparcada(), [&] { return f(*ficha); });
}

/// 0 when none is open.
unsigned int ZRegister::GetTransaccion() const
{
    // Asked of the main processor at each call, not kept, so a sub-processor's record writes in
    // the same transaction as the record it came from.
    return m_procesador ? m_procesador->GetProcesadorPrincipal()->m_nTransaccion : 0;
}

int ZRegister::Posicion(const QString& campo) const
{
    const ZCFicha* ficha = m_procesador ? m_procesador->GetFicha() : nullptr;
    return ficha && ficha->GetRegistro()
               ? ficha->GetRegistro()->GetDiseno().PosicionCampo(ZCIdentificadorPrimario(campo))
               : -1;
}

void ZRegister::OlvidaMaestros()
{
    ConFicha([](ZCFicha& ficha) {
        ficha.InitAllFichasMaestros();
        return true;
    });
}

// The table

void ZRegister::SueltaRelacionadas()
{
    // Destroys the masters and the list, so every pointer got earlier from readMaster, the
    // extension calls or loadPlurals is invalid afterwards.
    m_ilegibles.clear();
    LimpiarNavegante();
    m_mapMaestros.clear();
}

void ZRegister::Suelta()
{
    // The related objects go first: their processors were created from m_procesador, which may be
    // deleted just below.
    SueltaRelacionadas();
    if (m_bPropietario)
        delete m_procesador;
    m_procesador = nullptr;
}

void ZRegister::LimpiarNavegante() { m_plural.reset(); }

bool ZRegister::InitTable(const ZCIdentificadorRef& tabla)
{
    // Without a root nothing is replaced, and the result merely tells whether the present
    // processor has a table. With one, the old processor and all related records go before the new
    // one is made.
    if (m_raiz) {
        Suelta();
        m_procesador = m_raiz->CrearProcesadorFicha(tabla);
        if (m_procesador)
            m_procesador->SetProcesadorPadre(m_raiz->GetProcesador());
    }
    return m_procesador && m_procesador->GetTabla();
}

bool ZRegister::setTable(const QString& szIdRefTable, bool bInitContenidos)
{
    ZCIdentificadorRef tabla;
    // A name that cannot be converted still goes on to InitTable as an empty reference, so the
    // former record is released and does not stay in use by mistake.
    if (!GetEstibador()->ConvertStringToIdRef(szIdRefTable, tabla))
        tabla = ZCIdentificadorRef();
    const bool bien = InitTable(tabla);
    // Remembered beyond this call: Busca takes a snapshot after a search in vain only when this is
    // set. A record given by the run has no root and so never sets it.
    m_conContenidos = bien && m_raiz && bInitContenidos;
    if (m_conContenidos)
        ConFicha([](ZCFicha& ficha) { ficha.InitContenidos(); });
    return bien;
}

bool ZRegister::copyFrom(ZRegister* pRegister)
{
    const ZCProcesadorFicha* otro = pRegister ? pRegister->m_procesador : nullptr;
    if (!otro || !otro->GetFicha() || !otro->GetTabla())
        return false;
    // An object without a processor takes on the table of the other. One that has a processor
    // keeps its own, and the copy is refused below if the tables differ.
    if (!m_procesador && !InitTable(otro->GetTabla()->GetFullID()))
        return false;
    return ConFicha([&](ZCFicha& ficha) {
        if (ficha.GetTabla() != otro->GetFicha()->GetTabla())
            return false;
        ficha.CopyFrom(otro->GetFicha());
        SueltaRelacionadas(); // the other may be one of them
        return true;
    });
}

zdir ZRegister::GetDir() const
{
    const ZCFicha* ficha = m_procesador ? m_procesador->GetFicha() : nullptr;
    return ficha && ficha->GetRegistro() ? ficha->GetRegistro()->GetDir() : 0;
}

bool ZRegister::isModified()
{
    return ConFicha([](ZCFicha& ficha) { return ficha.GetRegistro()->HaCambiado(); });
}

// Fields

/// Whoever adds a record that he has looked for in vain has filled in a new one: what he has not written begins as in
/// all others. Until then it reads as empty, so that he can add up in it.
void ZRegister::EstrenaNoHallada(ZCFicha& ficha)
{
    // Emptied while it is read, so that the same snapshot cannot fill in a second add.
    const auto [dejada, escritos] = std::exchange(m_noHallada, {});
    if (dejada.isEmpty() || dejada != ficha.GetRegistro()->GetBuffer())
        return; // a form or a process may have filled it in
    const ZCDisenoTabla::Puntero diseno = ficha.GetRegistro()->GetPunteroDiseno();
    ficha.CambiaJuntos([&] {
        for (int i = 0; i < diseno->NumeroCampos(); ++i) {
            const ZCDisenoTabla::Campo& campo = diseno->GetCampo(i);
            const ZCFormula& inicial = campo.contenidoInicial;
            // True when the initial formula depends on other fields. Say field 2 was written,
            // field 3 starts with a constant and field 4 is computed from field 2: field 2 is
            // announced as changed, field 3 gets its constant, and field 4 is passed over by this
            // loop.
            const bool sigue = inicial.IntervienenCamposDistintosDe(campo.id);
            if (escritos.contains(i) || (!sigue && ficha.HaCambiado(i)))
                ficha.OnChangeCampo(i); // stays, while others follow
            else if (!sigue && !inicial.isEmpty() && !ficha.CopiaContenido(i, inicial, ficha))
                ficha.SetCampo(i, ficha.GetCalculador()->Calcular(inicial));
        }
    });
}

void ZRegister::Escribe(int campo, const ZCDato& valor)
{
    ConFicha([&](ZCFicha& ficha) {
        // Must be compared before the write, which changes the buffer. Equality means that nobody
        // else has touched the record since the search in vain.
        const bool esNueva = m_noHallada.dejada == ficha.GetRegistro()->GetBuffer();
        ZCDato escrito = valor;
        // Without an engine the value comes from a page in QML, where a value the field cannot
        // hold is kept back with its reason instead of being written.
        if (!engine()) {
            const ZCDisenoTabla::Campo* suyo = ficha.GetRegistro()->GetDiseno().BuscaCampo(campo);
            const QString motivo = LlamadasDeQml::MotivoDe(
                Aparcada(), suyo ? ficha.GetTabla()->GetObjeto(moCampo, suyo->id) : nullptr, escrito);
            // Reasons belong to one record number. With 12 remembered and 15 current, exchange
            // returns 12 and stores 15; they differ, so the reasons of record 12 are dropped.
            if (std::exchange(m_dirIlegibles, GetDir()) != GetDir())
                m_ilegibles.clear();
            // Any new value for the field replaces the former verdict, so a good one lifts the
            // block that DiIlegible puts on saving.
            m_ilegibles.remove(campo);
            if (!motivo.isEmpty()) {
                m_ilegibles.insert(campo, motivo);
                return;
            }
        }
        const auto escribe = [&](const ZCDato& v) { ficha.SetCampo(campo, v); };
        engine() ? PerdidasDeRun::Escribe(ficha, campo, escrito, escribe) : escribe(escrito); // people have typed it
        // The snapshot follows each write. If the search left buffer A and field 2 turns it into
        // B, B is stored with field 2 noted; the add then still finds its buffer equal and leaves
        // field 2 as written.
        if (esNueva) {
            m_noHallada.dejada = ficha.GetRegistro()->GetBuffer();
            m_noHallada.escritos.insert(campo);
        }
    });
}

bool ZRegister::DiIlegible()
{
    // Reasons noted under another record number do not count. Of several, the one for the lowest
    // field number is sent, since QMap keeps its keys sorted.
    if (m_ilegibles.isEmpty() || m_dirIlegibles != GetDir())
        return false;
    GetGestorMensajes()->Send(m_ilegibles.first(), ZCGestorMensajes::Aviso);
    return true;
}

QScriptValue ZRegister::fieldToImage(const QString& szIDPrimarioCampo)
{
    return ConFicha([&](ZCFicha& ficha) {
        ZCIdentificadorPrimario campo;
        // The record returned may be another than this one when the name leads to a master, so the
        // object is taken from that record with the identifier filled in here.
        const ZCFicha* cargada = ficha.LoadCampoObjeto(szIDPrimarioCampo, campo);
        const ZCCampoObjeto* objeto = cargada ? cargada->GetRegistro()->GetCampoObjeto(campo) : nullptr;
        if (!objeto || !engine())
            return QScriptValue(QScriptValue::NullValue);
        const QImage imagen = objeto->GetImage();
        if (imagen.isNull() && !objeto->IsEmpty())
            return QScriptValue(QScriptValue::NullValue); // an empty one, written back, would take its place
        engine()->reportAdditionalMemoryCost(int(imagen.sizeInBytes())); // so that large images are collected in time
        // With script ownership the engine deletes the picture when it collects the wrapper;
        // nothing here keeps a pointer to it.
        return engine()->newQObject(new ZCImagen(imagen), QScriptEngine::ScriptOwnership);
    });
}

void ZRegister::setFieldImage(const QString& szIDPrimarioCampo, ZCImagen* pImage)
{
    setFieldImage(Posicion(szIDPrimarioCampo), pImage);
}

void ZRegister::setFieldImage(int nCampo, ZCImagen* pImage)
{
    // A null picture is ignored and leaves the field as it was; it does not clear it.
    if (pImage)
        ConFicha([&](ZCFicha& ficha) { ficha.SetCampo(nCampo, pImage->GetImage()); });
}

QByteArray ZRegister::fieldToByteArray(const QString& szIDPrimarioCampo)
{
    return ConFicha([&](ZCFicha& ficha) {
        const ZCIdentificadorPrimario campo(szIDPrimarioCampo);
        const ZCCampoObjeto* objeto =
            ficha.LoadCampoObjeto(campo) ? ficha.GetRegistro()->GetCampoObjeto(campo) : nullptr;
        return objeto ? objeto->GetContenido().GetBytes() : QByteArray();
    });
}

void ZRegister::setFieldByteArray(const QString& szIDPrimarioCampo, const QByteArray& baBuffer)
{
    setFieldByteArray(Posicion(szIDPrimarioCampo), baBuffer);
}

void ZRegister::setFieldByteArray(int nCampo, const QByteArray& baBuffer)
{
    ConFicha([&](ZCFicha& ficha) {
        ZCRegistro& registro = *ficha.GetRegistro();
        // A position that finds no field, or one that is no object field, ends the call silently
        // with nothing changed.
        const ZCDisenoTabla::Campo* campo = registro.GetDiseno().BuscaCampo(nCampo);
        if (!campo || !campo->EsObjeto())
            return;
        // What there is says of what format a picture is.
        ZCCampoObjeto* objeto = ficha.LoadCampoObjeto(campo->id) ? registro.GetCampoObjeto(campo->id) : nullptr;
        if (!objeto)
            objeto = registro.NewCampoObjeto(campo->id);
        objeto->SetContenido(ZCBuffer(baBuffer));
        // The contents were set on the object itself, past SetCampo, so the record has to be told
        // of the change here.
        ficha.OnChangeCampo(nCampo);
    });
}

// Reading

bool ZRegister::Busca(const QString& indice, const QVariantList* valores, int cual)
{
    // The error is set before the attempt and cleared only on success, so each early return below,
    // and a missing record, already leaves the right number.
    m_error = m_procesador ? ErrorRead : ErrorRegNotInit;
    m_ilegibles.clear();
    bool vaciada = false;
    const bool leida = ConFicha([&](ZCFicha& ficha) {
        ZCRegistro& registro = *ficha.GetRegistro();
        const ZCIdentificadorPrimario id(indice);
        const int k = registro.GetDiseno().PosicionIndice(id);
        // Checked before anything is emptied: an unknown index or a mode out of range leaves the
        // record as it was.
        if (k < 0 || cual < SearchThis || cual > SearchLast)
            return false;
        QList<ZCDato> buscados;
        // Given values start from an emptied record; without them the search goes on from the key
        // of the current one. For an index of three parts and two values, the loop runs twice and
        // the third part stays as Init left it. Surplus values are ignored.
        if (valores) {
            ficha.Init();
            // Only an exact search that fails can lead to a new record with initial contents; the
            // other modes are ways of moving about.
            vaciada = cual == SearchThis;
            const QVector<ZCDisenoParte>& partes = registro.GetDiseno().BuscaIndice(k)->partes;
            for (int i = 0; i < qMin(partes.size(), valores->size()); ++i) {
                registro.SetCampo(partes.at(i).campo, DatoDeScript(valores->at(i)));
                buscados.append(ZCDato());
                registro.GetCampo(partes.at(i).campo, buscados.last()); // as records hold it
            }
        }
        // The ends of an index need no key, so none is computed.
        if (cual == SearchFirst || cual == SearchLast)
            return ficha.BuscaLeeKey(id, nullptr, cual);
        // Whoever has set the day alone goes on from its beginning: hours that are not filled in come last.
        std::unique_ptr<ZCRegistro> sinHoras;
        // The hours are cleared in a copy, so the key changes while the fields the caller sees do
        // not. A stored record, or an exact search, uses its own fields untouched.
        if (!registro.GetDir() && cual != SearchThis) {
            sinHoras = std::make_unique<ZCRegistro>(registro);
            for (const ZCDisenoParte& parte : registro.GetDiseno().BuscaIndice(k)->partes)
                if (parte.tipo == tcHora && registro.IsEmpty(parte.campo))
                    sinHoras->ClearCampo(parte.campo);
        }
        ZCRegistro& buscado = sinHoras ? *sinHoras : registro;
        if (!buscado.CalcularClaves(k))
            return false;
        // Keys that may be repeated end with the number of their record. Those of given values have none.
        QByteArray clave = buscado.GetKeydirArray(k)->GetClave(0);
        const bool repetida = buscado.GetKeydirArray(k)->GetTipo() != tiClaveUnica;
        // Suppose records 5 and 9 share the given values. With no number at the end of the key,
        // SearchNext would stop at 5, though it should pass all equals. With four 0xFF bytes it
        // passes 9 as well, and SearchThisOrPrev lands on 9.
        if (valores && repetida && (cual == SearchNext || cual == SearchThisOrPrev))
            clave.replace(clave.size() - 4, 4, "\xFF\xFF\xFF\xFF"); // behind all records with these values
        if (cual != SearchThis || !repetida)
            return ficha.BuscaLeeKey(id, clave.constData(), cual);
        // The key made from given values lacks the record number, so an exact search on a repeated
        // key compares all but the last four bytes, together with the values. A record of another
        // class cannot do this and counts as not found.
        auto* entera = qobject_cast<ZCFichaEnlaces*>(&ficha);
        if (entera && entera->BuscaLeeEntera(id, clave, clave.size() - 4, buscados, false))
            return true;
        // Whatever the attempt has loaded is removed; a failed search of this kind leaves an empty
        // record.
        ficha.Init();
        return false;
    });
    // Every search discards the previous snapshot, even a successful one. The pointers followed
    // below are there, because vaciada is set only inside ConFicha, with a record at hand.
    m_noHallada = {};
    if (leida)
        m_error = ErrorNone;
    else if (vaciada && m_conContenidos)
        m_noHallada.dejada = m_procesador->GetFicha()->GetRegistro()->GetBuffer();
    return leida;
}

bool ZRegister::readRegister(const QString& szIDPrimarioIndice, const QVariantList& avKeyPartsResol, int nCual)
{
    return Busca(szIDPrimarioIndice, &avKeyPartsResol, nCual);
}

bool ZRegister::readNextRegister(const QString& szIDPrimarioIndice)
{
    // Null values mean: start from the record as it stands, so a loop of these calls walks along
    // the index.
    return Busca(szIDPrimarioIndice, nullptr, SearchNext);
}

bool ZRegister::readPrevRegister(const QString& szIDPrimarioIndice)
{
    return Busca(szIDPrimarioIndice, nullptr, SearchPrev);
}

bool ZRegister::readFirstRegister(const QString& szIDPrimarioIndice)
{
    return Busca(szIDPrimarioIndice, nullptr, SearchFirst);
}

bool ZRegister::readLastRegister(const QString& szIDPrimarioIndice)
{
    return Busca(szIDPrimarioIndice, nullptr, SearchLast);
}

int ZRegister::errorNumber()
{
    // SetError and the searches share this number; anything outside the enumeration is turned into
    // ErrorUnknown, and stays so.
    if (m_error < 0 || m_error >= ErrorCount)
        m_error = ErrorUnknown;
    return m_error;
}

QString ZRegister::errorMessage()
{
    // Indexed by RegError, so the order must match the enumeration: ten texts for ErrorNone, 0, to
    // ErrorIndexOutOfRange, 9. ErrorRegNotInit, 10, has none and gives an empty string.
    static const char* const textos[] = {QT_TRANSLATE_NOOP("ZRegister", "OK"),
                                         QT_TRANSLATE_NOOP("ZRegister", "Error desconocido"),
                                         QT_TRANSLATE_NOOP("ZRegister", "Error: No hay transacción en curso"),
                                         QT_TRANSLATE_NOOP("ZRegister", "Error alta"),
                                         QT_TRANSLATE_NOOP("ZRegister", "Error baja"),
                                         QT_TRANSLATE_NOOP("ZRegister", "Error modificación"),
                                         QT_TRANSLATE_NOOP("ZRegister", "Error lectura"),
                                         QT_TRANSLATE_NOOP("ZRegister", "Error lectura con bloqueo"),
                                         QT_TRANSLATE_NOOP("ZRegister", "Error dirección de ficha nula"),
                                         QT_TRANSLATE_NOOP("ZRegister", "Error index fuera de rango")};
    const int error = errorNumber();
    return error < ErrorRegNotInit ? QCoreApplication::translate("ZRegister", textos[error]) : QString();
}

// Writing

bool ZRegister::Opera(bool (ZCFicha::*operacion)(unsigned int trn), RegError error)
{
    const unsigned int trn = GetTransaccion();
    // The first cause that applies wins: no processor, then no transaction, then the error of the
    // operation itself. Only a completed operation resets it.
    m_error = !m_procesador ? ErrorRegNotInit : !trn ? ErrorTransUnknown : error;
    if (!trn && engine() && m_bPropietario)
        ConFicha([](const ZCFicha& ficha) { PerdidasDeRun::AnotaSinTransaccion(*ficha.GetRegistro()); });
    // A page in QML goes in even without a transaction, so that its failed call is noted with a
    // code. The operation itself is not run then, as the test of trn comes first.
    if (trn || !engine())
        ConFicha([&](ZCFicha& ficha) {
            // Has to come before the operation, so that the initial contents are stored with the
            // record.
            if (error == ErrorAddReg)
                EstrenaNoHallada(ficha);
            using Operacion = PerdidasDeRun::Operacion;
            // Read before the operation, so the note carries the number the record had at the
            // start: 0 for one not yet stored.
            const zdir dir = GetDir();
            const Operacion cuenta(*m_procesador, ficha,
                                   error == ErrorAddReg      ? Operacion::Alta
                                   : error == ErrorModifyReg ? Operacion::Cambio
                                                             : Operacion::Baja);
            const bool hecho = trn && (ficha.*operacion)(trn);
            if (hecho && engine())
                cuenta.AnotaHecha();
            quint16 codigo = trn ? ficha.GetRegistro()->GetError() : quint16(ErrorZatp::errorTransaccionDesconocida);
            if (!codigo) // a table in memory says no more than that the record is not there
                codigo = ErrorZatp::errorFichaInexistente;
            if (!engine())
                LlamadasDeQml::Anota(Aparcada(), {ficha, dir, hecho ? quint16(0) : codigo});
            if (!hecho)
                return;
            // For a master this runs the callback set in GetRegisterMaestro, which makes the
            // parent record reset its copy.
            m_error = ErrorNone;
            if (m_alEscribir)
                m_alEscribir();
        });
    return isOK();
}

// Adding and modifying pass through Guarda, which refuses while a field holds back an unreadable
// value. The deletions go straight to Opera, since the field values do not matter to them.
bool ZRegister::addRegister() { return Guarda(&ZCFicha::Agregar, ErrorAddReg); }
bool ZRegister::modifyRegister() { return Guarda(&ZCFicha::Modificar, ErrorModifyReg); }
bool ZRegister::deleteRegister() { return Opera(&ZCFicha::Eliminar, ErrorDeleteReg); }
bool ZRegister::deleteRegisterWhithoutDeupdating() { return Opera(&ZCFicha::EliminarSinDesactualizar, ErrorDeleteReg); }

bool ZRegister::Guarda(bool (ZCFicha::*operacion)(unsigned int trn), RegError error)
{
    if (!DiIlegible())
        return Opera(operacion, error);
    // Set by hand because Opera is not reached; isOK would otherwise still report the previous
    // call.
    m_error = error;
    return false;
}

// Related records

ZRegister* ZRegister::GetRegisterMaestro(const ZCIdentificadorPrimario& campo)
{
    // One object for each link field, reused by later calls. For a field that is no link the slot
    // stays null, and the next call tries again.
    std::unique_ptr<ZRegister>& maestro = m_mapMaestros[campo];
    if (!maestro) {
        ZCProcesadorFicha* procesador = ConFicha([&](ZCFicha& ficha) {
            const ZCFicha* enlazada = ficha.GetFichaMaestro(campo);
            return enlazada ? m_procesador->CrearSubProcesadorFicha(enlazada) : nullptr;
        });
        if (procesador) {
            maestro = std::make_unique<ZRegister>(procesador);
            // The constructor used above treats its processor as borrowed; without this the
            // sub-processor would never be deleted.
            maestro->SetPropietario(true);
            // The record that it comes from keeps a copy.
            maestro->m_alEscribir = [this, campo] { ConFicha([&](ZCFicha& ficha) { ficha.InitFichaMaestro(campo); }); };
        }
    }
    return maestro.get();
}

ZRegister* ZRegister::Entrega(const ZCIdentificadorPrimario& campo, const ZCFicha* leida)
{
    // Repeated reads of the same field return the same object with new contents, so a script that
    // keeps the earlier result sees it change. When nothing was read it gets an emptied record,
    // not null; null means that the field has no master.
    ZRegister* maestro = GetRegisterMaestro(campo);
    if (maestro && leida)
        maestro->m_procesador->GetFicha()->CopyFrom(leida);
    else if (maestro)
        maestro->m_procesador->GetFicha()->Init();
    return maestro;
}

ZRegister* ZRegister::readMaster(const QString& szIDPrimarioCampo)
{
    const ZCIdentificadorPrimario campo(szIDPrimarioCampo);
    return ConFicha([&](ZCFicha& ficha) { return Entrega(campo, ficha.TicarMaestro(campo)); });
}

template<class F>
auto ZRegister::BloqueaSiEstaLibre(ZCFicha& ficha, F lee) -> decltype(lee())
{
    try {
        // Three outcomes: the result of `lee`; an empty one (null or false) when the record could
        // not be had; or the exception passed on when the transaction is undone, since going on
        // would write outside it.
        return lee();
    } catch (const ZCTransaccionException& excepcion) {
        if (excepcion.EstaDeshecha())
            throw;
        if (!engine() && excepcion.GetError() == ErrorZatp::errorFichaOcupada)
            LlamadasDeQml::Anota(Aparcada(), {ficha, LlamadasDeQml::deOtra, excepcion.GetError()});
        if (EsFaltaDeEnlace(excepcion.GetError())) // a script would call it busy
            Lectura::AnotaSinLeer(excepcion.GetError());
        return {};
    }
}

bool ZRegister::LockLeer(zdir n, unsigned int trn)
{
    // Does not go through ConFicha: the caller must have a processor with a record, and an
    // exception passed on reaches the caller directly.
    ZCFicha& ficha = *m_procesador->GetFicha();
    return BloqueaSiEstaLibre(ficha, [&] { return ficha.LockLeer(n, trn); });
}

ZRegister* ZRegister::readLockingMaster(const QString& szIDPrimarioCampo)
{
    const ZCIdentificadorPrimario campo(szIDPrimarioCampo);
    return ConFicha([&](ZCFicha& ficha) {
        // Without a transaction no lock is tried, and Entrega hands over an emptied master.
        const unsigned int trn = GetTransaccion();
        return Entrega(campo,
                       trn ? BloqueaSiEstaLibre(ficha, [&] { return ficha.LockTicarMaestro(campo, trn); }) : nullptr);
    });
}

ZCZintraRegisterListObjectForScript* ZRegister::loadPlurals(const QString& szIDPrimarioHistorico)
{
    // The former list goes first, so its pointer is invalid even if this call returns null.
    LimpiarNavegante();
    return ConFicha([&](ZCFicha& ficha) {
        const ZCIdentificadorPrimario plural(szIDPrimarioHistorico);
        ZCProcesadorLista* lista = m_procesador->CargarHistorico(plural, true);
        // When nothing could be loaded, a list processor is created for the table of the plural
        // instead, or for an empty reference if the table knows no such plural.
        if (!lista) {
            const ZCMapObjeto* objeto = ficha.GetTabla()->GetObjeto(moHistorico, plural);
            lista = m_procesador->CrearProcesadorLista(objeto ? GetIDTablaHistorico(objeto) : ZCIdentificadorRef());
        }
        m_plural.reset(ZCZintraRegisterListObjectForScript::Hija(lista, m_procesador));
        return m_plural.get();
    });
}

/// The record that shares this one's code in an extension table, as `lee` gets it.
template<class F>
ZRegister* ZRegister::Extension(const QString& tabla, F lee)
{
    return ConFicha([&](ZCFicha& ficha) -> ZRegister* {
        ZCIdentificadorRef ref;
        // Unlike readMaster this gives null, not an emptied record, when the name cannot be
        // converted or nothing was read. What is found is kept among the masters, under the field
        // that points to the extension.
        const ZCFicha* leida = GetEstibador()->ConvertStringToIdRef(tabla, ref) ? lee(ficha, ref) : nullptr;
        return leida ? Entrega(ficha.GetIdCampoPunteroParaTablaExtension(ref), leida) : nullptr;
    });
}

ZRegister* ZRegister::addRegisterExtension(const QString& szIdRefExtTable)
{
    return Extension(szIdRefExtTable, [trn = GetTransaccion()](ZCFicha& ficha, const ZCIdentificadorRef& tabla) {
        return trn ? ficha.AltaFichaExtensionParaTablaExtension(tabla, trn) : nullptr;
    });
}

ZRegister* ZRegister::readRegisterExtension(const QString& szIdRefExtTable)
{
    // Plain reading needs no transaction, unlike the adding, locking and deleting of extensions.
    return Extension(szIdRefExtTable, [](ZCFicha& ficha, const ZCIdentificadorRef& tabla) {
        return ficha.GetFichaExtensionParaTablaExtension(tabla);
    });
}

ZRegister* ZRegister::readLockingRegisterExtension(const QString& szIdRefExtTable)
{
    return Extension(szIdRefExtTable, [this, trn = GetTransaccion()](ZCFicha& ficha, const ZCIdentificadorRef& tabla) {
        // Run only with a transaction; an extension held by another gives null, as with
        // readLockingMaster.
        const auto bloquea = [&] { return ficha.GetLockFichaExtensionParaTablaExtension(tabla, trn); };
        return trn ? BloqueaSiEstaLibre(ficha, bloquea) : nullptr;
    });
}

bool ZRegister::deleteRegisterExtension(const QString& szIdRefExtTable)
{
    return ConFicha([&](ZCFicha& ficha) {
        ZCIdentificadorRef tabla;
        const unsigned int trn = GetTransaccion();
        // Evaluated left to right: without a transaction the name is not even converted, and
        // without a valid name nothing is locked. A busy extension gives false.
        return trn && GetEstibador()->ConvertStringToIdRef(szIdRefExtTable, tabla) &&
               BloqueaSiEstaLibre(ficha, [&] { return ficha.BajaFichaExtensionParaTablaExtension(tabla, trn); });
    });
}

bool ZRegister::runProcess(const QString& szIDProceso)
{
    // Calls LlamadaScript itself instead of ConFicha, so the process is also started when there is
    // no record, and m_procesador may be null here.
    return LlamadaScript(*this, Aparcada(),
                         [&] { return EjecutaProcesoDeScript(m_procesador, szIDProceso, "ZRegister"); });
}
