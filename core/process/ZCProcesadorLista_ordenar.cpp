/*
 * Filters, sorts and groups a list by the values of its records, and collects the masters to which
 * they lead. Filtrar and the Ordenar methods hand the work to the outermost list, walk through the
 * records and gather the outcome apart; m_tabladir is replaced after a complete walk, so one that
 * breaks off leaves it as it was. Sorting writes a key for each record into ZCClavesOrden.
 * MultiPartir sorts first and then lets Agrupa collect equal values. Long lists are read by record
 * number where that is possible, and each number carries its position along.
 */
#include "core/process/ZCProcesadorLista.h"

#include "core/formula/ZCCalculador.h"
#include "core/kinds/Campo.h"
#include "core/kinds/Indice.h"
#include "core/kinds/TablaEstructura.h"
#include "core/model/ZCFormula.h"
#include "core/process/ProgramaProceso.h"
#include "core/process/ProgresoDeLista.h"
#include "core/process/ZCClavesOrden.h"
#include "core/process/ZCDatosProceso.h"
#include "core/process/ZCProcesadorDatos.h"
#include "core/protocol/ZCProgressModalDialog.h"
#include "core/records/Claves.h"
#include "core/records/ZCFicha.h"
#include "core/records/ZCKeyArray.h"
#include "core/values/Lectura.h"
#include "core/values/ZCDecimalPartes.h"

#include <QCoreApplication>

#include <algorithm>
#include <map>
#include <numeric>
#include <optional>
#include <utility>
#include <vector>

namespace {

using Visita = std::function<bool(unsigned int, zdir)>;

// Tells whether the walk may go on. The dialog is asked at 0, 64, 128 and so on, so up to 63 more
// records may pass before a cancel is noticed.
bool Avanza(ZCProgressModalDialog* dialogo, unsigned int pos)
{
    constexpr unsigned int entreAvisos = 64; // it handles events each time
    if (!dialogo || pos % entreAvisos)
        return true;
    dialogo->setValue(int(pos));
    return !dialogo->wasCanceled();
}

/// A long list is walked through as its records are now, also those that a client has kept. Null for another one.
const ZCProcesadorDatos<ZCProcesadorLista>* ComoEstaAhora(const ZCProcesadorLista& lista)
{
    constexpr unsigned int larga = 1000;
    const auto* procesador = dynamic_cast<const ZCProcesadorDatos<ZCProcesadorLista>*>(&lista);
    // A list of 999 records gives null and is not refreshed; one of 1000 is.
    if (!procesador || lista.GetTabladir().count() < larga)
        return nullptr;
    procesador->GetDatos().Refresca();
    return procesador;
}

/// Walks through a long list in the order of the numbers, which is that in which a server has the records, many with
/// each request. It ends as `Recorre` does. Nothing when the list has to be walked in another way.
std::optional<bool> RecorrePorNumero(ZCProcesadorLista& lista, ZCProgressModalDialog* dialogo, const Visita& f)
{
    constexpr int lote = 4000;
    const auto* procesador = ComoEstaAhora(lista);
    ZCFicha* ficha = procesador ? lista.GetFicha() : nullptr;
    if (!ficha)
        return std::nullopt;
    // Number and old position: 30, 10, 20 sorts to (10, 1), (20, 2), (30, 0), so the visitor still
    // learns where each record stood.
    std::vector<std::pair<zdir, unsigned int>> orden;
    for (const quint32 n : lista.GetTabladir().GetDirs())
        orden.emplace_back(n, unsigned(orden.size()));
    std::sort(orden.begin(), orden.end());

    // One batch: where it ends in `orden`, its numbers without repeats, and the function that
    // brings the records. Without such a function they are read one by one.
    struct Tramo
    {
        decltype(orden)::const_iterator hasta;
        QVector<quint32> numeros;
        ZCDatosProceso::Recogida recoge;
    };
    ZCDatosProceso& datos = procesador->GetDatos();
    const auto pide = [&](decltype(orden)::const_iterator desde) {
        Tramo tramo{desde, {}, {}};
        QVector<quint32>& numeros = tramo.numeros;
        // `i` is a reference, so the loop moves the end of the batch itself. At 4000 different
        // numbers it still takes in repeats of the last one, so that no number is split between
        // two batches. From the end of `orden` it takes nothing, and no request is made.
        for (auto& i = tramo.hasta; i != orden.cend() && (numeros.size() < lote || numeros.last() == i->first); ++i)
            if (numeros.isEmpty() || numeros.last() != i->first)
                numeros.append(i->first);
        if (!numeros.isEmpty())
            tramo.recoge = datos.PideDePaso(lista.GetTabla(), numeros);
        return tramo;
    };
    unsigned int hechas = 0;
    Tramo siguiente = pide(orden.cbegin());
    for (auto desde = orden.cbegin(); desde != orden.cend();) {
        const Tramo tramo = std::move(siguiente);
        QVector<QByteArray> leidas;
        const bool dePaso = bool(tramo.recoge);
        // Made before the batch is fetched, so that Completa can answer for that fetch.
        const Lectura deTramo;
        if (dePaso && !tramo.recoge(leidas))
            return false;
        if (!dePaso)
            datos.Prepara(lista.GetTabla(), tramo.numeros);
        if (!deTramo.Completa())
            return false;
        siguiente = pide(tramo.hasta); // the server works on them while these are looked at
        for (int i = 0; desde != tramo.hasta; ++desde, ++hechas) {
            // Progress counts the records done, as `pos` jumps about when the walk goes by number.
            if (!Avanza(dialogo, hechas))
                return false;
            const auto [n, pos] = *desde;
            // `i` runs over the different numbers and `desde` over all pairs. A number that stands
            // twice in the list stays at the same `i` and uses the same bytes again.
            while (tramo.numeros.at(i) != n)
                ++i;
            // Two kinds of failure are told apart: a record that does not come although the
            // reading was complete is passed over, while an incomplete reading ends the walk with
            // false.
            const Lectura lectura;
            const bool leida = dePaso ? PonLeida(*ficha, n, leidas.at(i)) : lista.LeerFicha(n);
            if ((leida && !f(pos, n)) || !lectura.Completa())
                return false;
        }
    }
    return true;
}

} // namespace

void ZCProcesadorLista::TomaLoDeAhora()
{
    ZCProcesador& raiz = *GetProcesadorPrincipal();
    ZCDatosProceso* datos = GetDatosDelRun();
    // The exchange marks the root and answers the old mark: in a running tree the first call
    // refreshes and later ones do not. When the root is not running the mark is not touched, and
    // each call refreshes.
    if (datos && !(raiz.EstaEnMarcha() && std::exchange(raiz.m_refrescado, true)))
        datos->Refresca();
}

// What cannot be read ends it, too: the list would lose a record, or take a master for one without values.
bool ZCProcesadorLista::Recorre(ZCProgressModalDialog* dialogo, const std::function<bool(unsigned int, zdir)>& f)
{
    // The first position that is not fetched yet. If OptimizaLecturas answers 40 at position 0, it
    // is asked again at 40; if it answers 0, it is asked at each position.
    unsigned int preparadas = 0;
    ComoEstaAhora(*this);
    for (unsigned int pos = 0; pos < GetTabladir().count(); ++pos) {
        if (!Avanza(dialogo, pos))
            return false;
        const Lectura lectura;
        if (pos >= preparadas)
            preparadas = OptimizaLecturas(pos);
        const zdir n = GetTabladir().at(pos);
        // After an incomplete preparation the record is not even tried, and the walk ends below.
        const bool leida = lectura.Completa() && LeerFicha(n);
        if ((leida && !f(pos, n)) || !lectura.Completa())
            return false;
    }
    // Avanza reports multiples of 64 only, so the bar is brought to its end here.
    if (dialogo)
        dialogo->setValue(dialogo->maximum());
    return true;
}

std::unique_ptr<ZCProgressModalDialog> ZCProcesadorLista::CreaDialogo(bool dialogo, const QString& texto,
                                                                      QWidget* padre) const
{
    // Null is a valid answer: Avanza and Recorre then go on without a dialog.
    return dialogo && HayInterfaz() ? DialogoDeLista(*this, texto, padre) : nullptr;
}

bool ZCProcesadorLista::Calcula(const ZCFormula& formula, ZCDato& valor)
{
    valor = m_pCalculador->Calcular(formula);
    return m_pCalculador->GetUltimoError().isEmpty();
}

bool ZCProcesadorLista::Filtrar(const ZCFormula& formula, bool dialogo, QWidget* padre)
{
    ZCProcesadorLista& lista = *GetListaExterna();
    if (&lista != this)
        return lista.Filtrar(formula, dialogo, padre);
    if (!m_pCalculador)
        return false;
    // Made before the walk, so the reader rests while the records are read, and the selected
    // record is looked up on each way out.
    const Recolocacion cambio(*this);
    const auto progreso = CreaDialogo(dialogo, tr("Filtrando %1 %2..."), padre);
    std::vector<std::pair<unsigned int, zdir>> quedan;
    const Visita visita = [&](unsigned int pos, zdir n) {
        ZCDato valor;
        // A wrong formula ends the walk, and so the list is not cut down by half a result.
        if (!Calcula(formula, valor))
            return false;
        if (!valor.GetValor().IsZero())
            quedan.emplace_back(pos, n);
        return true;
    };
    // No value means that the walk by number was not possible, and Recorre takes over. False means
    // that it was broken off, and it must not begin again.
    const auto porNumero = RecorrePorNumero(*this, progreso.get(), visita);
    if (!(porNumero ? *porNumero : Recorre(progreso.get(), visita)))
        return false;
    // The walk by number delivers the records out of their places; sorting by position gives them
    // their old order.
    std::sort(quedan.begin(), quedan.end());
    QVector<quint32> dirs;
    for (const auto& queda : quedan)
        dirs.append(queda.second);
    m_tabladir.SetDirs(dirs);
    return true;
}

/// How the values of a field are compared: as they are stored, or by what they say.
static ZCDisenoParte ParteOrden(const ZCMapObjeto* campo)
{
    ZCDisenoParte parte;
    parte.tipo = GetTipoCampo(campo);
    // False for a pointer field, whose text is then compared by its stored bytes.
    const bool propio = GetTipoCampoPuntero(campo) == cpNinguno;
    switch (parte.tipo) {
    case tcFormulaNumerica:
    case tcFormulaAlfabetica:
    case tcFormulaFecha:
    case tcFormulaTiempo: return parte;
    case tcAlfa256:
    case tcAlfa128:
    case tcAlfaLatin1:
    case tcAlfaUtf16:
        // Codes are no names.
        parte.directa = !propio || campo->GetIdentificador() == ZCIdentificadorPrimario("ID");
        break;
    case tcFormulaPlural:
    case tcFormulaDinamica:
    case tcPunteroVirtual: parte.directa = true; return parte;
    default: parte.directa = true; break;
    }
    parte.longitud = parte.tipo == tcObjeto ? int(GetDefaultLongitudCampo(tcObjeto)) : GetLongitudCampo(campo);
    parte.sinLlenarEsCero = propio && parte.tipo == tcNumerico && GetSignoCampo(campo);
    return parte;
}

// The kind by which EscribeClave compares a value that it does not take as bytes. What is not a
// formula for a number, date or time counts as text.
static int TipoDeValor(EMITipoCampo tipo)
{
    switch (tipo) {
    case tcFormulaNumerica: return ZCDato::Numero;
    case tcFormulaFecha: return ZCDato::Fecha;
    case tcFormulaTiempo: return ZCDato::Tiempo;
    default: return ZCDato::Texto;
    }
}

QVector<ZCDisenoParte> ZCProcesadorLista::PartesOrden(const QStringList& campos) const
{
    QVector<ZCDisenoParte> partes;
    for (const QString& ruta : campos) {
        int especial = 0;
        const ZCMapObjeto* campo = GetTabla() ? GetCampoByIDCompuesto(GetTabla(), ruta, especial) : nullptr;
        // A path that leads to no field is left out, and the others still sort.
        if (!campo)
            continue;
        ZCDisenoParte parte;
        if (especial == 1)
            parte.tipo = tcFormulaAlfabetica;
        else
            parte = ParteOrden(campo);
        parte.ruta = ruta;
        // An index is kept for a plain field of this very table. A special one, one of another
        // table or one with a dot in its path gets -1 and is fetched by its path.
        parte.campo = especial || campo->GetContenedor() != GetTabla() || ruta.contains(QLatin1Char('.'))
                          ? -1
                          : GetTabla()->LocalizaObjeto(campo);
        partes.append(parte);
    }
    return partes;
}

void ZCProcesadorLista::EscribeClave(const QVector<ZCDisenoParte>& partes, ZCClavesOrden& claves)
{
    const ZCFicha* ficha = GetFicha();
    for (const ZCDisenoParte& parte : partes) {
        // Text in the record itself goes into the key straight from there, without a ZCDato in
        // between.
        if (!parte.directa && parte.campo >= 0 && EsCampoAlfabetico(parte.tipo) && ficha) {
            claves.PonTexto(*ficha->GetRegistro(), parte.campo);
            continue;
        }
        if (!parte.directa) {
            ZCDato valor;
            if (parte.campo >= 0)
                GetCampo(parte.campo, valor);
            else
                GetCampo(parte.ruta, valor);
            claves.PonValor(valor, TipoDeValor(parte.tipo));
            continue;
        }
        QByteArray bytes;
        if (parte.campo >= 0)
            GetCampoBuffer(parte.campo, bytes);
        else
            GetCampoBuffer(parte.ruta, bytes);
        // What lies behind an empty link, and a time that somebody has emptied, come first.
        const bool nada = bytes.isEmpty() || (parte.tipo == tcHora && bytes.startsWith("\xFF\xF1\xB3"));
        // The part gets the same length for each record: with a length of 4, two bytes are
        // followed by two zero bytes, and six are cut to four.
        bytes = nada ? QByteArray(parte.longitud, '\0') : bytes.leftJustified(parte.longitud, '\0', true);
        // Four zero bytes become 80 00 00 00, which sets this value apart from the zero bytes
        // written when there is nothing.
        if (!nada && parte.sinLlenarEsCero && bytes.count('\0') == bytes.size())
            bytes[0] = '\x80';
        // The byte in front tells nothing (0) from a value (1) whose bytes may all be zero as
        // well. Whether it is written depends on the part and not on the record, so the keys stay
        // aligned.
        if (parte.campo < 0 || parte.tipo == tcHora)
            claves.PonBytes(nada ? "\0" : "\1", 1);
        claves.PonBytes(bytes.constData(), bytes.size());
    }
}

bool ZCProcesadorLista::Ordenar(const QStringList& campos, bool dialogo, QWidget* padre)
{
    ZCProcesadorLista& lista = *GetListaExterna();
    if (&lista != this)
        return lista.Ordenar(campos, dialogo, padre);
    // Sorting keeps the same records, so the reader is not reset.
    const Recolocacion cambio(*this, false);
    const auto progreso = CreaDialogo(dialogo, tr("Ordenando %1 %2..."), padre);
    const QVector<ZCDisenoParte> partes = PartesOrden(campos);
    ZCClavesOrden claves(GetTabladir().count());
    const Visita visita = [&](unsigned int pos, zdir n) {
        EscribeClave(partes, claves);
        // All parts are written before Add ties the key to its record. The position goes along
        // because a walk by number does not meet the records in list order.
        claves.Add(pos, n);
        return true;
    };
    const auto porNumero = RecorrePorNumero(*this, progreso.get(), visita);
    if (!(porNumero ? *porNumero : Recorre(progreso.get(), visita)))
        return false;
    m_tabladir.SetOrdenado(false);
    m_tabladir.SetDirs(claves.Ordena());
    return true;
}

bool ZCProcesadorLista::Ordenar(const QString& campo, bool dialogo, QWidget* padre)
{
    return Ordenar(QStringList(campo), dialogo, padre);
}

bool ZCProcesadorLista::Ordenar(const ZCFormula& formula, bool dialogo, QWidget* padre)
{
    ZCProcesadorLista& lista = *GetListaExterna();
    if (&lista != this)
        return lista.Ordenar(formula, dialogo, padre);
    // A formula that is just a field or path is sorted by the keys of that field and not computed.
    // The first character of its compact text is dropped to get the path.
    if (formula.GetTipo() == ZCFormula::campo || formula.GetTipo() == ZCFormula::ruta)
        return Ordenar(formula.GetTextoCompacto().mid(1), dialogo, padre);
    if (!m_pCalculador)
        return false;
    const Recolocacion cambio(*this, false);
    const auto progreso = CreaDialogo(dialogo, tr("Ordenando %1 %2..."), padre);
    int tipo = -1; // the first value says how all are compared; a blank says nothing
    std::vector<std::pair<unsigned int, zdir>> blancos;
    ZCClavesOrden claves(GetTabladir().count());
    // This walk keeps to the list order: the first value met settles the kind for all, and a walk
    // by number could meet another one first.
    if (!Recorre(progreso.get(), [&](unsigned int pos, zdir n) {
            ZCDato valor;
            if (!Calcula(formula, valor))
                return false;
            // Blanks wait while the kind is unknown. With blank, 5, blank the first waits, the 5
            // makes it a number, and the last is written at once as one.
            if (tipo < 0 && valor.GetTipo() == ZCDato::Texto && valor.IsEmpty()) {
                blancos.emplace_back(pos, n);
                return true;
            }
            if (tipo < 0)
                tipo = valor.GetTipo();
            claves.PonValor(valor, tipo);
            claves.Add(pos, n);
            return true;
        }))
        return false;
    for (const auto& [pos, n] : blancos) {
        // If `tipo` is still -1 here, all values were blank, and they are compared as text.
        claves.PonValor(ZCDato(QString()), tipo < 0 ? ZCDato::Texto : tipo);
        claves.Add(pos, n);
    }
    // With neither a key nor a blank no record was visited, and the list is left alone.
    if (tipo >= 0 || !blancos.empty()) {
        m_tabladir.SetOrdenado(false);
        m_tabladir.SetDirs(claves.Ordena());
    }
    return true;
}

void ZCProcesadorLista::Agrupa(const QStringList& caminos, QList<ZCTabladir>& listas, QList<ZCDato>& valores)
{
    // Equal values need not lie together: a blank counts as 0, but comes before the negative numbers.
    const auto esNada = [](const ZCDato& valor) { // 0/0, which equals whatever it is compared with
        const ZCDecimal* numero = valor.GetNumero();
        return numero && ZCDecimalPartes::EsNaN(*numero);
    };
    const auto menor = [&](const ZCDato& a, const ZCDato& b) {
        // The map needs a strict order. With a plain comparison 0/0 would equal both 1 and 2
        // although 1 is less than 2; here it equals only itself and comes before the rest.
        return esNada(a) || esNada(b) ? esNada(a) && !esNada(b) : a < b;
    };
    const auto vaAntes = [&](const std::vector<ZCDato>& a, const std::vector<ZCDato>& b) {
        return std::lexicographical_compare(a.begin(), a.end(), b.begin(), b.end(), menor);
    };
    // Leads from the values to an index in `dirs`: 4, 7, 4 gives the groups 0, 1, 0.
    std::map<std::vector<ZCDato>, int, decltype(vaAntes)> grupos(vaAntes);
    QList<QVector<quint32>> dirs;
    ProgresoDeLista progreso(*this, tr("Separando %1 %2..."));
    const bool completo = Recorre(nullptr, [&](unsigned int pos, zdir n) {
        if (!progreso.Sigue(pos))
            return false;
        std::vector<ZCDato> suyos(size_t(caminos.size()));
        for (int i = 0; i < caminos.size(); ++i)
            GetCampo(caminos.at(i), suyos[size_t(i)]);
        // All paths together make the group, but the last one gives the value that is answered:
        // (A, 1) and (B, 1) are two groups, both with the value 1. If the group is there already,
        // emplace adds nothing and points to it.
        const auto grupo = grupos.emplace(suyos, dirs.size());
        if (grupo.second) {
            dirs.append(QVector<quint32>());
            valores.append(suyos.back());
        }
        dirs[grupo.first->second].append(n);
        return true;
    });
    if (!completo) {
        // The values were gathered during the walk, the lists are filled after it. Emptying the
        // values keeps the two in step.
        valores.clear();
        return;
    }
    for (const QVector<quint32>& grupo : qAsConst(dirs)) {
        listas.append(ZCTabladir());
        listas.last().SetDirs(grupo);
    }
}

void ZCProcesadorLista::MultiPartir(const ZCIdentificadorPrimario& campo, QList<ZCTabladir>& listas,
                                    QList<ZCDato>& valores)
{
    // An unknown field leaves both lists as they are.
    if (GetTabla() && GetTabla()->LocalizaIdObjeto(moCampo, campo) >= 0)
        MultiPartir(campo.GetTexto(), listas, valores);
}

void ZCProcesadorLista::MultiPartir(const QString& campo, QList<ZCTabladir>& listas, QList<ZCDato>& valores)
{
    ZCProcesadorLista& lista = *GetListaExterna();
    if (&lista != this) {
        lista.MultiPartir(campo, listas, valores);
        return;
    }
    if (!m_tabladir.count())
        return;
    const QStringList caminos = GetCaminosDelCodigo(GetTabla(), campo);
    // Agrupa numbers the groups as they come, so sorting first decides their order. The list
    // itself stays sorted afterwards, also for CamposDuplicados, which comes through here. A
    // cancelled sort gives no groups.
    if (Ordenar(caminos, !ProgramaProceso::Este().GetProcesos(), nullptr))
        Agrupa(caminos, listas, valores);
}

void ZCProcesadorLista::CamposDuplicados(const ZCIdentificadorPrimario& campo, ZCTabladir& duplicados)
{
    QList<ZCTabladir> listas;
    QList<ZCDato> valores;
    MultiPartir(campo, listas, valores);
    // What the caller has in `duplicados` stays in front. For the values 5, 7, 5 the two records
    // with 5 are added and the one with 7 is not.
    QVector<quint32> dirs = duplicados.GetDirs();
    for (const ZCTabladir& lista : qAsConst(listas)) {
        if (lista.count() > 1)
            dirs += lista.GetDirs();
    }
    duplicados.SetDirs(dirs);
}

ZCProcesadorLista* ZCProcesadorLista::CargarMaestros(const ZCIdentificadorPrimario& campo, bool progreso)
{
    const ZCMapObjeto* tabla = GetTabla();
    int i = tabla ? tabla->LocalizaIdObjeto(moCampo, campo) : -1;
    if (i < 0 || !GetTabladir().count())
        return nullptr;

    // The code of a master begins with those of its parents, the topmost first.
    QList<int> campos;
    int longitud = 0;
    // Goes from the field up through its parents, and stops at one that was taken already, so that
    // a ring cannot hold it. A field of 5 bytes below one of 3 gives keys of 8.
    while (i >= 0 && !campos.contains(i)) {
        const ZCMapObjeto* objeto = tabla->GetSublista(moCampo)->at(i);
        longitud += GetLongitudCampo(objeto);
        campos.prepend(i);
        i = GetIDCampoPadre(objeto).IsEmpty() ? -1 : tabla->LocalizaIdObjeto(moCampo, GetIDCampoPadre(objeto));
    }

    // A Pausa is enough, as the list is read and not changed; a Cambio would mark it as modified.
    const Pausa pausa(*GetListaExterna());
    ZCKeyArray claves(longitud);
    ProgresoDeLista dialogo(*this, tr("Leyendo %1 %2..."));
    int dicho = -1;
    // Says each percentage once: with 1000 records the positions 0 to 9 send a single 0. Handling
    // events for each record would slow the walk down.
    const auto avisa = [this, &dicho](int porcentaje) {
        if (porcentaje == dicho)
            return;
        dicho = porcentaje;
        emit progressChanged(porcentaje);
        DejaPasarSucesos(QEventLoop::ExcludeUserInputEvents);
    };
    const bool completo = Recorre(nullptr, [&](unsigned int pos, zdir) {
        if (!dialogo.Sigue(pos))
            return false;
        // The product is computed in 64 bits, since position times 100 no longer fits in 32 from
        // 42949673 on.
        if (progreso)
            avisa(int(quint64(pos) * 100 / GetTabladir().count()));
        // The last one is the link field itself. When it is empty there is no master to collect,
        // and the walk goes on.
        if (IsEmptyCampo(campos.last()))
            return true;
        QByteArray clave, parte;
        for (const int j : qAsConst(campos)) {
            GetCampoBuffer(j, parte);
            clave += parte;
        }
        if (!claves.Contiene(clave))
            claves.Add(clave);
        return true;
    });
    // Sent after a broken walk too, so that whoever shows the progress sees it end.
    if (progreso)
        avisa(100);
    if (!completo)
        return nullptr;
    return CargarMaestrosPrivada(campo, claves);
}

ZCProcesadorLista* ZCProcesadorLista::CargarHistorico(unsigned int pos, const ZCIdentificadorPrimario& plural,
                                                      bool progreso)
{
    // The position must lie within the list. LeerFicha makes that record the one read last, on
    // which CargarHistoricoFichaActual works; if it cannot be read the answer is null.
    return LeerFicha(GetTabladir().at(pos)) ? CargarHistoricoFichaActual(plural, progreso) : nullptr;
}

std::unique_ptr<ZCTabladir>
ZCProcesadorLista::CargarHistoricoTabladirOnly(unsigned int pos, const ZCIdentificadorPrimario& plural, bool progreso)
{
    // The same order holds here: the record is read first, and the numbers are fetched for it.
    return LeerFicha(GetTabladir().at(pos)) ? CargarHistoricoFichaActualTabladirOnly(plural, progreso) : nullptr;
}
