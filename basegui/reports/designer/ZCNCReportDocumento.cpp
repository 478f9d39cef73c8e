/*
 * Keeps one report definition in two matching forms, the XML text and what the engine read from
 * it, and changes them together. Cambia applies a change to a copy of the tree, has a second
 * reader try the result and pushes a PasoNCReport; its redo puts the new text in force through
 * Pon. Undo takes the same way with the former text. Elements are addressed by paths of child
 * positions, which a change can shift. Abre and Guarda connect all this to the file, and Guarda
 * sets the clean mark of the undo stack.
 */
#include "basegui/reports/designer/ZCNCReportDocumento.h"

#include "basegui/reports/AtributosNCReport.h"

#include <QDir>
#include <QFile>
#include <QFileInfo>
#include <QSaveFile>

static const char paginaVacia[] = R"(<report version="1" size="A4">
  <data id="datos" model="|"/>
  <pageHeader height="20"/>
  <detail height="10"/>
  <pageFooter height="10"/>
</report>)";

static const QLatin1String comienzoDeclaracion("<?xml");

/// One undo step: the whole definition before and after.
class PasoNCReport : public QUndoCommand
{
public:
    struct Estado
    {
        QByteArray xml;
        QVector<ZCNCReportDocumento::Camino> seleccion;
    };
    PasoNCReport(ZCNCReportDocumento* documento, const QString& titulo, Estado antes, Estado despues, int serie)
        : QUndoCommand(titulo), m_documento(documento), m_antes(std::move(antes)), m_despues(std::move(despues)),
          m_serie(serie)
    {
    }
    void undo() override { m_documento->Pon(m_antes.xml, m_antes.seleccion); }
    void redo() override { m_documento->Pon(m_despues.xml, m_despues.seleccion); }
    // Qt does not merge commands with the id -1 and offers those with equal ids to mergeWith. A
    // step with the serie 0 therefore stays on its own.
    int id() const override { return m_serie ? 1 : -1; }
    bool mergeWith(const QUndoCommand* otro) override
    {
        const auto* siguiente = static_cast<const PasoNCReport*>(otro);
        if (siguiente->m_serie != m_serie)
            return false;
        // The first state before and the latest after remain: A to B and B to C become A to C, and
        // one undo leads back to A.
        m_despues = siguiente->m_despues;
        return true;
    }

private:
    ZCNCReportDocumento* m_documento;
    Estado m_antes;
    Estado m_despues;
    int m_serie;
};

// Rounds to hundredths: 12.3456 becomes 12.35, and 10 stays 10 without decimals.
QString MilimetrosNCReport(double mm) { return QString::number(qRound(mm * 100) / 100.0); }

ZCNCReportDocumento::ZCNCReportDocumento(QObject* padre) : QObject(padre), m_def(std::make_unique<NCReportDef>()) {}

bool ZCNCReportDocumento::Abre(const QString& ruta, QString& error)
{
    // This is 64 MiB, checked before anything is read into memory.
    constexpr qint64 maximo = 64 << 20;
    m_ruta = ruta;
    QByteArray texto(paginaVacia);
    QFile fichero(ruta);
    if (fichero.exists()) {
        if (!fichero.open(QIODevice::ReadOnly) || fichero.size() > maximo) {
            error = tr("No se puede leer %1: %2")
                        .arg(QDir::toNativeSeparators(ruta),
                             fichero.isOpen() ? tr("es demasiado grande") : fichero.errorString());
            return false;
        }
        texto = fichero.readAll();
    }
    if (!m_def->Lee(texto, error))
        return false;
    // The tree does not hold the declaration, so that Guarda has to put it in front again. A file
    // that came without one stays without.
    if (texto.trimmed().startsWith(comienzoDeclaracion.data()))
        m_cabecera = "<?xml version=\"1.0\" encoding=\"UTF-8\"?>\n";
    // Written out from the tree instead of kept as it was read, so that Cambia compares two texts
    // made in the same way.
    m_xml = m_def->GetDocumento().GetXml();
    m_seleccion = {GetInforme()};
    emit cambiado();
    return true;
}

bool ZCNCReportDocumento::Guarda(QString& error)
{
    QDir().mkpath(QFileInfo(m_ruta).path()); // the folder of a new one may be new, too
    // Writes to a temporary file that replaces the old one on commit, which the chain below
    // reaches only when everything before it has succeeded.
    QSaveFile fichero(m_ruta);
    const QByteArray texto = m_cabecera + m_xml + '\n';
    // The commit alone does not notice when the last bytes have no room.
    if (fichero.open(QIODevice::WriteOnly) && fichero.write(texto) == texto.size() && fichero.flush() &&
        fichero.commit()) {
        m_pila.setClean();
        return true;
    }
    error = tr("No se ha podido guardar %1: %2. Lo que había en el fichero sigue igual.")
                .arg(QDir::toNativeSeparators(m_ruta), fichero.errorString());
    return false;
}

const NodoNCReport* ZCNCReportDocumento::GetNodo(const Camino& camino) const
{
    const NodoNCReport* nodo = &m_def->GetDocumento();
    for (const int i : camino) {
        if (i < 0 || i >= nodo->hijos.size())
            return nullptr;
        nodo = &nodo->hijos.at(i);
    }
    // Other nodes take positions among the children too, but a path to one of them gives null.
    return nodo->tipo == NodoNCReport::Elemento ? nodo : nullptr;
}

ZCNCReportDocumento::Camino ZCNCReportDocumento::GetInforme() const
{
    const QVector<NodoNCReport>& hijos = m_def->GetDocumento().hijos;
    for (int i = 0; i < hijos.size(); ++i)
        if (hijos.at(i).tipo == NodoNCReport::Elemento)
            return {i};
    return {};
}

// `def` points into m_def, which each change reads anew, so that the result must not be kept
// beyond the next change.
QVector<ZCNCReportDocumento::Banda> ZCNCReportDocumento::GetBandas() const
{
    QVector<Banda> cabecerasPagina, cabeceras, cabecerasGrupo, detalles, piesGrupo, pies, piesPagina;
    // The engine keeps the bands of each name in the order of the definition.
    const auto reparte = [](const QString& nombre, const Camino& camino, const QVector<NCReportDef::Banda>& defs,
                            QVector<Banda>& bandas) {
        // The bands of the same name and parent that are already placed give the position in the
        // engine's list: the second detail finds one and takes defs.at(1).
        int cuantas = 0;
        for (const Banda& banda : qAsConst(bandas))
            cuantas +=
                banda.nombre == nombre && banda.camino.mid(0, camino.size() - 1) == camino.mid(0, camino.size() - 1);
        if (cuantas < defs.size())
            bandas.append({camino, nombre, &defs.at(cuantas)});
    };
    const Camino informe = GetInforme();
    const NodoNCReport* nodo = GetNodo(informe);
    int grupo = 0;
    for (int i = 0; nodo && i < nodo->hijos.size(); ++i) {
        const NodoNCReport& hijo = nodo->hijos.at(i);
        if (hijo.tipo != NodoNCReport::Elemento)
            continue;
        const Camino camino = informe + Camino{i};
        if (hijo.texto == QLatin1String("pageHeader")) {
            reparte(hijo.texto, camino, m_def->cabecerasPagina, cabecerasPagina);
        } else if (hijo.texto == QLatin1String("header")) {
            reparte(hijo.texto, camino, m_def->cabeceras, cabeceras);
        } else if (hijo.texto == QLatin1String("detail")) {
            reparte(hijo.texto, camino, m_def->detalles, detalles);
        } else if (hijo.texto == QLatin1String("footer")) {
            reparte(hijo.texto, camino, m_def->pies, pies);
        } else if (hijo.texto == QLatin1String("pageFooter")) {
            reparte(hijo.texto, camino, m_def->piesPagina, piesPagina);
        } else if (hijo.texto == QLatin1String("group")) {
            const NCReportDef::Grupo& def = m_def->grupos.at(grupo++);
            // Footers gather for each group first and keep their order there, while the groups
            // turn round: A and B give headers A, B and footers B, A.
            QVector<Banda> suyos;
            for (int j = 0; j < hijo.hijos.size(); ++j) {
                const QString& nombre = hijo.hijos.at(j).texto;
                if (hijo.hijos.at(j).tipo != NodoNCReport::Elemento)
                    continue;
                const bool cabecera = nombre == QLatin1String("header");
                reparte(nombre, camino + Camino{j}, cabecera ? def.cabeceras : def.pies,
                        cabecera ? cabecerasGrupo : suyos);
            }
            piesGrupo = suyos + piesGrupo; // the inner group ends first
        }
    }
    return cabecerasPagina + cabeceras + cabecerasGrupo + detalles + piesGrupo + pies + piesPagina;
}

QString ZCNCReportDocumento::GetDatosDe(const Camino& camino) const
{
    // Climbs from the element to the top; the nearest `data` that is not empty wins over the main
    // source.
    for (Camino c = camino; !c.isEmpty(); c.removeLast()) {
        const NodoNCReport* nodo = GetNodo(c);
        const QString datos = nodo ? nodo->GetAtributo(QStringLiteral("data")) : QString();
        if (!datos.isEmpty())
            return datos;
    }
    const NCReportDef::Datos* principal = m_def->GetPrincipal();
    return principal ? principal->id : QString();
}

void ZCNCReportDocumento::SetSeleccion(const QVector<Camino>& seleccion)
{
    // Setting the same again sends nothing, which keeps views that both listen and select from
    // calling each other without end.
    if (seleccion == m_seleccion)
        return;
    m_seleccion = seleccion;
    emit seleccionCambiada();
}

void ZCNCReportDocumento::Pon(const QByteArray& xml, const QVector<Camino>& seleccion)
{
    QString error;
    // The text has been accepted before, by Abre or by the trial in Cambia. The one signal below
    // stands for the new selection as well.
    m_def->Lee(xml, error);
    m_xml = xml;
    m_seleccion = seleccion;
    emit cambiado();
}

bool ZCNCReportDocumento::Cambia(const QString& titulo, const Cambio& cambia, int serie)
{
    NodoNCReport documento = m_def->GetDocumento();
    QVector<Camino> seleccion = m_seleccion;
    cambia(documento, seleccion);
    const QByteArray xml = documento.GetXml();
    // Without a difference there is no step, and the selection that `cambia` proposed is dropped,
    // too.
    if (xml == m_xml)
        return true;
    // Tried in a reader of its own, since m_def must keep the definition in force when this one is
    // refused.
    NCReportDef prueba;
    QString error;
    if (!prueba.Lee(xml, error)) {
        // The line would be one of a text that nobody sees.
        emit rechazado(error.mid(error.indexOf(QLatin1String(": ")) + 2));
        return false;
    }
    // push calls redo at once, and that puts the new text in place; m_xml is still the former one
    // here.
    m_pila.push(new PasoNCReport(this, titulo, {m_xml, m_seleccion}, {xml, seleccion}, serie));
    return true;
}

#include "moc_ZCNCReportDocumento.cpp"
