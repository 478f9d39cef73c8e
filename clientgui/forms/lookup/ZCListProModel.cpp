/*
 * Serves the records of a processor's list as rows of text and reads them in batches after the
 * view has asked. data() answers from m_textos, or with dots while it notes the row and starts a
 * timer; LeePedidas then reads the noted range and announces it. The texts are kept by record
 * number: Init and SetTabladir throw them away, and a changed record drops its own. match() can
 * search through the processor, without waiting for the texts. Init must come before SetTabladir,
 * which uses the processor without asking whether there is one.
 */
#include "clientgui/forms/lookup/ZCListProModel.h"

#include "clientgui/runner/FilaTecleada.h"
#include "clientgui/runner/Puerta.h"
#include "clientgui/runner/ZCProcesadorListaClient.h"
#include "clientgui/session/records/TextoVisible.h"
#include "clientgui/session/records/ZCClientFicha.h"
#include "core/records/Parecido.h"

ZCListProModel::ZCListProModel(QObject* padre) : QAbstractListModel(padre)
{
    // A view asks for many rows one after another; one timer gathers them into a single reading.
    m_lee.setSingleShot(true);
    connect(&m_lee, &QTimer::timeout, this, [this] { Puerta([this] { LeePedidas(); }); });
}

ZCListProModel::~ZCListProModel() = default;

void ZCListProModel::Init(std::unique_ptr<ZCProcesadorListaClient> procesador, const ZCIdentificadorPrimario& campo)
{
    beginResetModel();
    m_procesador = std::move(procesador);
    m_idCampo = campo;
    m_campo = m_procesador->GetClientFicha()->GetRegistro()->GetDiseno().PosicionCampo(campo);
    m_textos.clear();
    connect(m_procesador.get(), &ZCProcesador::fichaChanged, this, [this](zdir dir) {
        m_textos.remove(dir);
        const int fila = GetFila(dir);
        emit dataChanged(index(fila), index(fila));
    });
    endResetModel();
}

void ZCListProModel::SetTabladir(const ZCTabladir& lista)
{
    if (lista == m_procesador->GetTabladir())
        return;
    beginResetModel();
    m_procesador->SetTabladir(lista);
    m_textos.clear();
    endResetModel();
}

unsigned int ZCListProModel::GetDir(int fila) const
{
    return fila >= 0 && fila < rowCount() ? m_procesador->GetTabladir().at(fila) : 0;
}

int ZCListProModel::GetFila(unsigned int dir) const
{
    return m_procesador && dir ? m_procesador->GetTabladir().LocalizarDir(dir) : -1;
}

int ZCListProModel::rowCount(const QModelIndex& padre) const
{
    return padre.isValid() || !m_procesador ? 0 : int(m_procesador->GetTabladir().count());
}

QVariant ZCListProModel::data(const QModelIndex& indice, int rol) const
{
    if (!indice.isValid() || (rol != Qt::DisplayRole && rol != Qt::EditRole))
        return {};
    const auto texto = m_textos.constFind(GetDir(indice.row()));
    if (texto != m_textos.constEnd())
        return *texto;
    // One range covers all that was asked for: rows 12, 3 and 7 become 3 to 12, and those between
    // are read with them.
    m_primera = m_primera < 0 ? indice.row() : qMin(m_primera, indice.row());
    m_ultima = qMax(m_ultima, indice.row());
    m_lee.start(0);
    return QStringLiteral("...");
}

QModelIndexList ZCListProModel::match(const QModelIndex& desde, int rol, const QVariant& valor, int cuantas,
                                      Qt::MatchFlags como) const
{
    // The low four bits hold the kind of match. Flags above them, such as wrapping, make no
    // difference here.
    if (!m_procesador || cuantas != 1 || (como & 15) != Qt::MatchStartsWith)
        return QAbstractListModel::match(desde, rol, valor, cuantas, como);
    const QString texto = valor.toString();
    int fila = -1;
    Puerta([&] {
        fila = FilaPorNombre(*m_procesador, m_campo, texto, true);
        const auto parecido = [&](int f) {
            return m_procesador->LeerFicha(GetDir(f))
                       ? Parecido(texto, TextoVisible(*m_procesador->GetClientFicha(), m_campo))
                       : parecidoNada;
        };
        // Among those that only begin so one goes on from where one is.
        if (fila >= 0 && fila < desde.row() && parecido(fila) < parecidoPlegado &&
            parecido(desde.row()) >= parecidoComienzo)
            fila = desde.row();
    });
    return fila < 0 ? QModelIndexList() : QModelIndexList{index(fila)};
}

void ZCListProModel::LeePedidas()
{
    // Taken and reset first, so that rows asked for during the reading start a new range. The list
    // may have become shorter since, hence the limit at its last row.
    const int primera = std::exchange(m_primera, -1);
    const int ultima = qMin(std::exchange(m_ultima, -1), rowCount() - 1);
    int leidas = primera;
    for (int fila = primera; fila >= 0 && fila <= ultima; ++fila) {
        const unsigned int dir = GetDir(fila);
        // The answer is the row from which it is asked again. At least one row is gained, so it is
        // called no more than once for a row.
        if (fila >= leidas)
            leidas = qMax(fila + 1, int(m_procesador->OptimizaLecturas(fila)));
        QString texto;
        if (!m_textos.contains(dir) && m_procesador->LeerFicha(dir))
            texto = TextoVisible(*m_procesador->GetClientFicha(), m_campo);
        // A record that cannot be read gets an empty text, or its dots would ask for it again with
        // every painting.
        if (!m_textos.contains(dir))
            m_textos.insert(dir, texto);
    }
    if (primera >= 0 && ultima >= primera)
        emit dataChanged(index(primera), index(ultima));
}

#include "moc_ZCListProModel.cpp"
