#pragma once

#include "clientgui/session/background/ZCThreadLectorClient.h"
#include "clientgui/session/records/CaminoCampo.h"
#include "core/records/ZCTabladir.h"

#include <QCache>
#include <QElapsedTimer>
#include <QHash>
#include <QImage>
#include <QTimer>

#include <functional>
#include <memory>

class ZCClientFicha;
class ZCProcesadorListaClient;

/// Reads for the painting of a list, which never waits for the server: the caches answer, and what is missing is asked
/// for, once. Only when the list's reader has not found something is it read in another way, between the paintings.
class LectorDeCeldas : public QObject
{
    Q_OBJECT
public:
    /// `lee` reads a cell for good, also when that fails, and throws nothing; it may be asked for a record that has
    /// left the list.
    LectorDeCeldas(std::function<void(zdir dir, int columna)> lee, QObject* padre);
    ~LectorDeCeldas() override;

    void Init(ZCProcesadorListaClient*);
    /// The list is another one, or its records have changed.
    void Recarga();

    enum EFila { Leida, EnCamino, NoExiste };
    /// Puts the record of a position into GetFicha().
    EFila LeeFila(int posicion);
    ZCClientFicha& GetFicha() const { return *m_ficha; }
    /// Whether a formula can be computed for this record. If not, the cell shows dots until leidas().
    bool EstaAqui(const CaminoCampo&, ZCClientFicha&, int posicion, int columna);
    /// A cell that was read for good is shown: when what it reads has changed since, it is read once more.
    void Repasa(zdir dir, int columna);
    /// How large pictures are shown at most, in pixels: so many more of them are kept.
    void SetLado(int lado) { m_lado = lado; }
    /// A picture, which is decoded once; null without a content.
    QImage LeeDibujo(ZCClientFicha&, const ZCIdentificadorPrimario& campo);
    /// Tells soon that these can be painted anew.
    void Repinta(int primera, int ultima);

signals:
    /// These positions can be painted.
    void leidas(int nFirst, int nLast);
    /// The record has changed, here or elsewhere.
    void cambiada(unsigned int dir);

private:
    bool Pide(ZCClientFicha&, const ZCIdentificadorPrimario& indice, const QByteArray& clave, int posicion,
              int columna);
    void LeeAparte();
    void Envejecen(const QStringList& tablas);

    std::function<void(zdir, int)> m_lee;
    ZCProcesadorListaClient* m_procesador = nullptr;
    std::unique_ptr<ZCClientFicha> m_ficha;
    QHash<QByteArray, int> m_pedidas; ///< with the failures of the reader until then
    int m_fallos = 0;
    std::vector<ZCThreadLectorClient::Pedida> m_porPedir; ///< what one painting has asked for goes out together
    QVector<QPair<zdir, int>> m_porLeer;
    QHash<int, QSet<QString>> m_tablas;     ///< what the columns read that are read for good
    QHash<int, int> m_vueltas;              ///< how often that has changed
    QHash<QPair<zdir, int>, int> m_leidaEn; ///< with the changes until then
    QElapsedTimer m_repasando;
    bool m_sinServidor = false;         ///< the last reading had no answer
    QCache<QString, QImage> m_imagenes; ///< what it does not keep is decoded whenever it is painted
    int m_lado = 400;                   ///< more than cells have
    QTimer m_leeAparte, m_repinta, m_pideFilas, m_pide, m_repasa;
    QElapsedTimer m_repintada;
    int m_primeraSinLeer = -1, m_primeraLeida = -1, m_ultimaLeida = -1;
};
