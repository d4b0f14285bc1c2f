from devserver.tests.shop import Device, ShopTest


class LiveChannel(ShopTest):
    async def test_check_login_tells_whether_the_session_lives(self):
        till = await Device(self).sign_in()
        answer = await till.join()
        self.assertEqual(answer, {"status": True, "need_update_fcm": True, "device_id": till.device_id})
        await self.control("refuse_login", on=True)
        self.assertIs((await till.join())["status"], False)
        await self.control("refuse_login", on=False)
        await till.call("J GET user/log_out")
        self.assertIs((await till.join())["status"], False)

    async def test_ordered_events_and_cuts(self):
        till = await Device(self).sign_in()
        await till.join()
        await self.control("emit", event="theme_change", payload={"data": {"title": "दीवाली"}}, device_id=till.device_id)
        self.assertEqual(await till.event(), ("theme_change", {"data": {"title": "दीवाली"}}))
        await self.control("drop")
        self.assertEqual((await till.event())[0], "disconnect")
